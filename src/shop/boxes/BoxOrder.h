#pragma once

#include "shop/boxes/THRandomBox.h"
#include "ui/parts/Price.h"

// What the player is about to buy of a box. Each check that fails has shown its reason.
struct BoxOrder {
    Ref<THRandomBox> box;
    int count = 1;
    bool discount = false;
    bool forMembers = false;  // from the members' shop

    int64_t unitPrice() const { return discount ? box->getDcPrice() : box->getPrice(); }
    std::optional<Currency> currency() const;
    Price price() const;  // of all; nothing in a currency that the game doesn't know

    bool checkMembership() const;
    bool checkFunds(int tag) const;
    bool checkStorage() const;

    // Sends it, starts the opening and pays at once. A refusal takes all that back.
    void place() const;
};
