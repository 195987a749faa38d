#pragma once

#include "ui/kit/Kit.h"

// Badges on the buttons above a list, which show its filter and its sort order.

// Adds the button "shop_Object_btnFilter" to the right of the sub-tabs. `top` is the y of its upper edge.
ImageItem* addSortButton(Node* page, float top, ItemCall call);

// The lists have different sort orders. No badge is shown for an order that a list doesn't have.
enum class SortedList { Crops, Objects, Members };
inline constexpr int kSortBadgeTag = 9863;
// Both functions replace the button's present badge.
void showSortBadge(Node* button, SHOPSORT_ENUM sort, SortedList list);
// A null icon only removes the badge.
void showSortBadge(Node* button, const char* icon, bool up, int tag = kSortBadgeTag);

const char* objectTypePicture(SHOP_TAB_TYPE tab);
const char* levelBandPicture(int band);  // band 0 means all levels
std::string levelBandText(int band);
