/*
 * Chooses the pictures and texts that show a list's filter and sort order on its buttons. For a
 * sort order, one showSortBadge looks up the icon and the arrow's direction, then hands them to
 * the other, which swaps the badge on the button. Object types and level bands map directly to a
 * picture name.
 */
#include "ui/parts/FilterBadges.h"

#include "data/codes/ShopCodes.h"
#include "data/codes/SortOrders.h"
#include "data/codes/texts/General.h"

namespace {
constexpr const char* kAllPicture = "Shop_Object_btnType_All@2x.png";
}

ImageItem* addSortButton(Node* page, float top, ItemCall call)
{
    return addButton(page, page,
                     {.name = "shop_Object_btnFilter",
                      .at = fromBottomRight(8, top),
                      .call = [call](Node* button) { call(button); },
                      .anchor = Anchor::kTopRight},
                     2);
}

void showSortBadge(Node* button, SHOPSORT_ENUM sort, SortedList list)
{
    using namespace ShopSort;
    // Each row stands for both directions of an order, since areSameValue does the matching. A
    // null icon means that the list lacks the order: kEcoMost has none for Crops.
    static constexpr struct {
        SHOPSORT_ENUM most;
        const char* icons[3];  // indexed by SortedList
    } kBadges[] = {
        {kGoldMost, {"gold", "gold", "gold"}},   {kSizeMost, {"size", "size", "size"}},
        {kCashMost, {"gold", "seed", "seed"}},   {kEcoMost, {nullptr, "clover", "clover"}},
        {kExpMost, {"exp", nullptr, "exp"}},     {kLevelMost, {"lv", "lv", "lv"}},
        {kYieldMost, {"gold", nullptr, "gold"}}, {kNameLast, {"name", nullptr, "name"}},
        {kTimeMost, {"time", nullptr, "time"}},
    };
    // Sorting by ID has no row of its own and is shown as sorting by level.
    if (sort == kById) sort = kLevelMost;
    for (auto& badge : kBadges) {
        const char* icon = badge.icons[size_t(list)];
        if (icon && SortOrder::areSameValue(sort, badge.most))
            return showSortBadge(button, formatText("Shop_Object_btnFilter1_%s@2x.png", icon).c_str(),
                                 !SortOrder::isLowestFirst(sort));
    }
    // Without a match the old badge still has to go, or it would show the previous order.
    showSortBadge(button, nullptr, false);
}

void showSortBadge(Node* button, const char* icon, bool up, int tag)
{
    if (!button) return;
    button->removeChildByTag(tag);
    Sprite* badge = icon ? place(button, icon, {10, 40}) : nullptr;
    if (!badge) return;
    badge->setTag(tag);
    // The arrow is a child of the badge, so removing the badge by its tag removes both.
    place(badge, up ? "Shop_Object_btnFilter2_up@2x.png" : "Shop_Object_btnFilter2_down@2x.png", {0, 0},
          Anchor::kBottomLeft);
}

const char* objectTypePicture(SHOP_TAB_TYPE tab)
{
    using namespace ShopTab;
    static constexpr std::pair<SHOP_TAB_TYPE, const char*> kPictures[] = {
        {kRoads, "Shop_Object_btnType_Road@2x.png"},
        {kAccessories, "Shop_Object_btnType_Acces@2x.png"},
        {kNature, "Shop_Object_btnType_Tree@2x.png"},
        {kVehicles, "Shop_Object_btnType_Vehicle@2x.png"},
        {kHouses, "Shop_Object_btnType_Building@2x.png"},
        {kWalls, "Shop_Object_btnType_Wall@2x.png"},
        {kWater, "Shop_Object_btnType_Water@2x.png"},
        {kSky, "Shop_Object_btnType_Sky@2x.png"},
        {kLandmarks, "Shop_Object_btnType_Landmark@2x.png"},
    };
    for (auto& [type, name] : kPictures) {
        if (type == tab) return name;
    }
    return kAllPicture;
}

const char* levelBandPicture(int band) { return band == 0 ? kAllPicture : "Shop_Object_btnType_Lv@2x.png"; }

std::string levelBandText(int band)
{
    // Each band covers ten levels: band 3 gives 3 * 10 - 9 = 21, so "21 ~ 30".
    return band == 0 ? localeText(Text::kAll) : formatText("%d ~ %d", band * 10 - 9, band * 10);
}
