#pragma once

#include "ui/kit/Popover.h"

// The two pop-ups over the recipes, for the cuisine and the sort order. Each passes the player's choice to
// its callback.

class NationalCookTypeView : public ChoicePopover {
public:
    bool init(Call<COOKING_NATIONAL_TYPE> chosen);
};

class CookObjectSorview : public SortPopover {
public:
    bool init(Call<COOKSORT_ENUM> chosen);
};

// The pictures with which the window's buttons show the choice.
const char* cuisinePicture(COOKING_NATIONAL_TYPE cuisine);
const char* cookSortPicture(COOKSORT_ENUM sort);  // null for an order without a picture
