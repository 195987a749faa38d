/*
 * Declares one public method for each cooking act. They work on the parsed reply, so setResult
 * must have parsed it before they run.
 */
#pragma once

#include "net/replies/BaseReceiver.h"

// The restaurant: ingredients, recipes and dishes.
class CookingReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setCookUid(int64_t cookUid) { cookUid_ = cookUid; }
    void setResult(const Dictionary* reply) override;

    void commoncooking();
    void buyStuff();
    void buyRecipe();
    void requestCook();
    void instantCook();
    void completecook();

private:
    void updateRecipes(bool open);
    void collectDish();

    // Identifies the dish to complete, or the villager to release.
    int64_t cookUid_ = 0;
};
