#pragma once

#include "restaurant/model/Dish.h"

class ReceiptItem;

// A dish on the stove: its recipe, and from when to when it cooks. Without a recipe it is the empty place
// that leads to the recipes.
class CookingItem : public Dish {
public:
    enum State { Waiting, Cooking, Done };

    CookingItem();
    explicit CookingItem(const ReceiptItem* recipe);

    State getState(int64_t now) const;  // of server time, ms

    // --- What the requests carry
    // Begins now, under a new uid, and keeps villagers busy from here on. Null: too few of them are free.
    Ref<Dictionary> getObjData();
    Ref<Dictionary> getCookingInstantObjData() const;
    std::string getCookingObjString() const;  // to collect it
    Ref<Dictionary> getCookingObjData() const;
};
