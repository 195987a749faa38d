#pragma once

#include <cstdint>

// What a listing asks for and costs, in gold.
struct ListingPrice {
    static constexpr int kLeastRatio = 300, kMostRatio = 500;  // per cent of the shop's price
    static constexpr int kLeastCount = 10, kMostCount = 30;

    ListingPrice(int shopPrice, int ratio, int count);
    int64_t profit() const { return total - fee; }

    int64_t unit, total;
    int64_t fee;      // half of what it fetches above the shop's price
    int64_t deposit;  // comes back with the sale
};
