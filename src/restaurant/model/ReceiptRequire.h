#pragma once

#include <array>

#include "data/Prelude.h"

// The conditions for learning a recipe: another recipe at a certain step, and certain villagers in the town.
class ReceiptRequire : public Object {
public:
    struct Condition {
        std::string id, description;  // an empty id means no condition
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
