/*
 * Supplies the contents of the pop-ups that filter and sort the lists: which buttons there are,
 * where they lie and which value each one stands for. Each init() passes its choices or rows, with
 * the caller's callback, to ChoicePopover or SortPopover, which do the rest. Nothing is stored
 * here, so the caller has to keep the chosen value.
 */
#include "shop/filters/FilterViews.h"

#include "data/codes/ShopCodes.h"
#include "data/codes/texts/General.h"
#include "data/store/UpdateConfig.h"

namespace {
constexpr const char* kAllButton = "Shop_Object_type_btnAll";
constexpr float kRowStep = 64, kSortFromRight = 102;

// The shop offers all rows but the last, the storage offers all.
constexpr SortPopover::Row kObjectRows[] = {{Text::kSortByEco, ShopSort::kEcoMost, ShopSort::kEcoLeast},
                                            {Text::kGold, ShopSort::kGoldMost, ShopSort::kGoldLeast},
                                            {Text::kCash, ShopSort::kCashMost, ShopSort::kCashLeast},
                                            {Text::kSortBySize, ShopSort::kSizeMost, ShopSort::kSizeLeast},
                                            {Text::kSortByLevel, ShopSort::kLevelMost, ShopSort::kLevelLeast},
                                            {Text::kSortByName, ShopSort::kNameLast, ShopSort::kNameFirst}};
}  // namespace

// Band n covers the levels 10n - 9 to 10n, and the value 0 stands for all levels. The two columns
// hold at most ten bands, as band 11 would land on band 6.
std::vector<ChoicePopover::Choice> levelBandChoices(int bands, float left)
{
    constexpr int kInColumn = 5;
    std::vector<ChoicePopover::Choice> choices{{kAllButton, fromTop(left, 18), 0}};
    for (int band = 1; band <= bands; ++band) {
        // Rows count from 1, because row 0 holds the button for all levels. Band 7 gets row 6 % 5
        // + 1 = 2 in the right column, at 18 + 64 * 2 = 146 from the top, with the text "61~70".
        int row = (band - 1) % kInColumn + 1;
        choices.push_back({"Shop_Build_type_btnLv",
                           fromTop(band <= kInColumn ? left : left + 196, 18 + kRowStep * float(row)), band,
                           formatText("%d~%d", band * 10 - 9, band * 10)});
    }
    return choices;
}

bool ShopCropLevelView::init(Call<int> chosen)
{
    // Seven bands reach up to level 70. Five of them fill the left column and two go to the right
    // one.
    constexpr int kBands = 7;
    auto choices = levelBandChoices(kBands, 20);
    return ChoicePopover::init({.panel = "Shop_Build_type_bg@2x.png", .at = {40, 577}, .slide = -10}, choices,
                               std::move(chosen));
}

bool ObjectShopTypeView::init(Call<SHOP_TAB_TYPE> chosen)
{
    using namespace ShopTab;
    // Landmarks can be switched off, which changes both the layout and the panel picture, so the
    // two must be changed together.
    bool landmarks = UpdateConfig::getLANDMARK_ENABLE();
    std::vector<Choice> choices;
    auto add = [&](const std::string& button, SHOP_TAB_TYPE tab, float column, float row) {
        // Column and row become a position: column 1, row 2 lies at 196 from the left and 16 + 64
        // * 2 = 144 from the top.
        choices.push_back({button, fromTop(196 * column, 16 + kRowStep * row), tab});
    };
    add(kAllButton, kObjects, 0, 0);
    add("editObj_invenAll_btnAcces", kAccessories, 0, 1);
    add("editObj_invenAll_btnTree", kNature, 0, 2);
    add("editObj_invenAll_btnWater", kWater, 0, 3);
    add("editObj_invenAll_btnVehicle", kVehicles, 0, 4);
    add("editObj_invenAll_btnRoad", kRoads, 1, 1);
    add("editObj_invenAll_btnWall", kWalls, 1, 2);
    // With landmarks, the houses move to a sixth row on the left, the sky moves up to row 3 and
    // the landmarks take row 4. Without them, houses and sky fill rows 3 and 4 on the right, and
    // the left column ends at row 4.
    add("editObj_invenAll_btnBuilding", kHouses, landmarks ? 0 : 1, landmarks ? 5 : 3);
    add("editObj_invenAll_btnSky", kSky, 1, landmarks ? 3 : 4);
    if (landmarks) add("editObj_invenAll_btnLandMark", kLandmarks, 1, 4);
    return ChoicePopover::init({landmarks ? "Shop_Object_type_bg@2x.png" : "Shop_Object_type_bg2@2x.png"},
                               choices, std::move(chosen));
}

bool ShopCropTypeView::init(Call<SHOPSORT_ENUM> chosen)
{
    using namespace ShopSort;
    // Static, so that the rows still exist after init() has returned.
    static constexpr Row kRows[] = {{Text::kSortByLevel, kLevelMost, kLevelLeast},
                                    {Text::kSortByTime, kTimeMost, kTimeLeast},
                                    {Text::kSortByExperience, kExpMost, kExpLeast},
                                    {Text::kSortByValue, kYieldMost, kYieldLeast}};
    return SortPopover::init("Shop_Build_filter_bg@2x.png", kSortFromRight, kAsLoaded, kRows,
                             std::move(chosen));
}

bool ObjectSortView::init(Call<SHOPSORT_ENUM> chosen, SHOPSORT_ENUM unsorted)
{
    // Takes the first five rows, which leaves out sorting by name. A row added to the table must
    // go after these five, or this count must change.
    return SortPopover::init("Shop_Object_filter_bg@2x.png", kSortFromRight, unsorted,
                             std::span(kObjectRows).first(5), std::move(chosen));
}

bool StrageObjectSortView::init(Call<SHOPSORT_ENUM> chosen)
{
    return SortPopover::init("archive_Object_filter_bg@2x.png", kSortFromRight, ShopSort::kAsLoaded,
                             kObjectRows, std::move(chosen));
}
