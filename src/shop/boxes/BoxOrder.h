#pragma once

#include "data/records/shop/THRandomBox.h"
#include "ui/parts/Price.h"

// A purchase of random boxes that the player is about to make. A check that fails tells the player why.
struct BoxOrder {
    Ref<THRandomBox> box;
    int count = 1;
    bool discount = false;
    bool forMembers = false;  // bought in the members' shop

    int64_t unitPrice() const { return discount ? box->getDcPrice() : box->getPrice(); }
    std::optional<Currency> currency() const;
    Price price() const;  // of all `count` boxes; an empty price when the currency is unknown

    bool checkMembership() const;
    bool checkFunds(int tag) const;
    bool checkStorage() const;

    // Sends the purchase, starts the opening and takes the price at once. If the server refuses, all of it is
    // undone.
    void place() const;
};
