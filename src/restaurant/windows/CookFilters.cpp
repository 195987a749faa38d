/*
 * Sets up the two pop-ups of the recipe window from two tables, and looks up the pictures for the
 * window's buttons in the same tables. A row added to a table thus gives both a new choice in the
 * pop-up and the picture that stands for it. The base classes get the rows and the callback for
 * the player's choice.
 */
#include "restaurant/windows/CookFilters.h"

#include "data/codes/CookCodes.h"
#include "data/codes/SortOrders.h"
#include "data/codes/texts/General.h"

namespace {

constexpr float kLeft = 34, kRight = 230;

// The places form two columns, kLeft and kRight, with rows 64 apart: 18, 82, 146, 210 and 274.
constexpr struct {
    COOKING_NATIONAL_TYPE cuisine;
    const char *button, *picture;
    Spot at;
} kCuisines[] = {
    {Cuisine::kAll, "Shop_Object_type_btnAll", "Shop_Object_btnType_All@2x.png", fromTop(kLeft, 18)},
    {Cuisine::kItalian, "rest_type_btnIta", "rest_Object_btnType_ita@2x.png", fromTop(kLeft, 82)},
    {Cuisine::kKorean, "rest_type_btnKor", "rest_Object_btnType_kor@2x.png", fromTop(kRight, 82)},
    {Cuisine::kAmerican, "rest_type_btnUsa", "rest_Object_btnType_usa@2x.png", fromTop(kLeft, 146)},
    {Cuisine::kFrench, "rest_type_btnFra", "rest_Object_btnType_fra@2x.png", fromTop(kRight, 146)},
    {Cuisine::kAsian, "rest_type_btnChn", "rest_Object_btnType_chn@2x.png", fromTop(kLeft, 210)},
    {Cuisine::kFastFood, "rest_type_btnFast", "rest_Object_btnType_fast@2x.png", fromTop(kRight, 210)},
    {Cuisine::kDessert, "rest_type_btnCoff", "rest_Object_btnType_coff@2x.png", fromTop(kLeft, 274)},
};

constexpr struct {
    COOKSORT_ENUM order;
    const char *caption, *picture;
} kSorts[] = {
    {CookSort::kOpen, Text::kSortDishesByOpen, "rest_list_btnFilter1_lock@2x.png"},
    {CookSort::kGrade, Text::kSortDishesByRank, "rest_list_btnFilter1_grade@2x.png"},
    {CookSort::kVillagers, Text::kSortDishesByHelpers, "rest_list_btnFilter1_vil@2x.png"},
    {CookSort::kTime, Text::kSortDishesByTime, "rest_list_btnFilter1_time@2x.png"},
    {CookSort::kCash, Text::kSortDishesByPrice, "rest_list_btnFilter1_seed@2x.png"},
};

}  // namespace

bool NationalCookTypeView::init(Call<COOKING_NATIONAL_TYPE> chosen)
{
    std::vector<Choice> choices;
    for (auto& each : kCuisines) choices.push_back({each.button, each.at, each.cuisine});
    return ChoicePopover::init({.panel = "rest_type_bg@2x.png", .at = {246, 577}}, choices,
                               std::move(chosen));
}

bool CookObjectSorview::init(Call<COOKSORT_ENUM> chosen)
{
    std::vector<Row> rows;
    for (auto& each : kSorts) rows.push_back({each.caption, each.order, SortOrder::lowestFirst(each.order)});
    return SortPopover::init("rest_list_filter_bg@2x.png", 356, CookSort::kNone, rows, std::move(chosen));
}

const char* cuisinePicture(COOKING_NATIONAL_TYPE cuisine)
{
    for (auto& each : kCuisines) {
        if (each.cuisine == cuisine) return each.picture;
    }
    // A cuisine without a row gets the first row's picture, so the row for all cuisines must stay
    // at the top of the table.
    return kCuisines[0].picture;
}

const char* cookSortPicture(COOKSORT_ENUM sort)
{
    for (auto& each : kSorts) {
        // Compares by areSameValue() rather than ==, as CookMenuItem does for kOpen, so that both
        // agree on what counts as the same order.
        if (SortOrder::areSameValue(sort, each.order)) return each.picture;
    }
    return nullptr;
}
