#pragma once

#include "data/records/MapObj.h"
#include "data/util/Field.h"

// What a recipe and a dish on the stove have in common.
class Dish : public MapObj {
    FIELD(int, VillagerCount, 0);  // whom one cook of it keeps busy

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
