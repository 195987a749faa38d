#include "house/market/ListingPrice.h"

#include <cmath>

namespace {
constexpr double kDepositShare = 0.15;

// The game server rounds up in single precision. The client must do the same to get the same amounts.
int64_t roundUp(float gold) { return static_cast<int64_t>(std::ceil(gold)); }
}  // namespace

ListingPrice::ListingPrice(int shopPrice, int ratio, int count)
    : unit(int64_t(shopPrice) * ratio / 100),
      total(unit * count),
      fee(roundUp(float(unit - shopPrice) * float(count) / 2)),
      deposit(roundUp(float(double(shopPrice) * count * kDepositShare)))
{}
