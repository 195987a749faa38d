#pragma once

#include <array>

#include "data/Prelude.h"

// What has to be so before a recipe can be learnt: another recipe at some step, and villagers in the town.
class ReceiptRequire : public Object {
public:
    struct Condition {
        std::string id, description;  // without an id there is none
        bool met = true;
    };

    // A condition without id or description is skipped.
    void setReceiptRequire(const String* recipe, int step, const String* description);
    void setVillagerRequire(const String* villager, const String* description, int slot);
    void updateRequire();

    const Condition& getReceipt() const { return receipt_; }
    int getReceiptStep() const { return step_; }
    const std::array<Condition, 3>& getVillagers() const { return villagers_; }
    bool isMet() const;

private:
    Condition receipt_;
    int step_ = 0;
    std::array<Condition, 3> villagers_;
};
