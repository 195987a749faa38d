#pragma once

// Each value that a list can be sorted by has two codes: an even one for the highest value first, and the
// next one for the lowest first.
namespace SortOrder {

constexpr int highestFirst(int order) { return order & ~1; }
constexpr int lowestFirst(int order) { return highestFirst(order) + 1; }
constexpr bool isLowestFirst(int order) { return order & 1; }
constexpr bool areSameValue(int one, int other) { return highestFirst(one) == highestFirst(other); }

}  // namespace SortOrder
