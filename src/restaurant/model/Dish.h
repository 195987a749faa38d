#pragma once

#include "data/records/MapObj.h"
#include "data/util/Field.h"

// Base of a recipe and of a dish that is being cooked.
class Dish : public MapObj {
    FIELD(int, VillagerCount, 0);  // the number of villagers that one dish keeps busy

public:
    Dish() = default;
    explicit Dish(const MapObj* recipe) : MapObj(recipe)
    {
        setUid(recipe->getUid());
        setStartTime(recipe->getStartTime());
        setEndTime(recipe->getEndTime());
    }

    int getID() const { return getObjID(); }
    COOKING_NATIONAL_TYPE getCookType() const { return getTheme(); }
    int64_t getCookTime() const { return getTime_growth(); }  // seconds
    int getUpgradeStep() const { return getUserUpgradeStep(); }
    void setUpgradeStep(int step) { setUserUpgradeStep(step); }
};
