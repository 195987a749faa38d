#pragma once

#include "ui/kit/Kit.h"

// What the buttons above a list show of its filter and its order.

// "shop_Object_btnFilter" at the right end of the sub-tabs, its top at `top`.
ImageItem* addSortButton(Node* page, float top, ItemCall call);

// The lists know different orders; one that a list doesn't know has no badge.
enum class SortedList { Crops, Objects, Members };
inline constexpr int kSortBadgeTag = 9863;
// Each takes the place of the badge that the button has.
void showSortBadge(Node* button, SHOPSORT_ENUM sort, SortedList list);
void showSortBadge(Node* button, const char* icon, bool up, int tag = kSortBadgeTag);  // null: none

const char* objectTypePicture(SHOP_TAB_TYPE tab);
const char* levelBandPicture(int band);  // band 0: all levels
std::string levelBandText(int band);
