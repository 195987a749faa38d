#pragma once

#include <cstdint>

// The price of a market listing and what the seller pays for it, in gold.
struct ListingPrice {
    static constexpr int kLeastRatio = 300, kMostRatio = 500;  // per cent of the shop's price
    static constexpr int kLeastCount = 10, kMostCount = 30;

    ListingPrice(int shopPrice, int ratio, int count);
    int64_t profit() const { return total - fee; }

    int64_t unit, total;
    int64_t fee;      // half of what the listing brings above the shop's price
    int64_t deposit;  // returned to the seller when the listing is sold
};
