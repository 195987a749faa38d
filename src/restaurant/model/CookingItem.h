#pragma once

#include "restaurant/model/Dish.h"

class ReceiptItem;

// A dish that is being cooked: its recipe, its start and its end. An item without a recipe is the empty place
// that leads to the recipes.
class CookingItem : public Dish {
public:
    enum State { Waiting, Cooking, Done };

    CookingItem();
    explicit CookingItem(const ReceiptItem* recipe);

    State getState(int64_t now) const;  // `now` is the server's time in milliseconds

    // --- Data for the requests
    // Starts the dish now, with a new uid, and makes its villagers busy. Returns null when too few villagers
    // are free.
    Ref<Dictionary> getObjData();
    Ref<Dictionary> getCookingInstantObjData() const;
    std::string getCookingObjString() const;  // for the request that collects the dish
    Ref<Dictionary> getCookingObjData() const;
};
