#pragma once

#include "ui/kit/Popover.h"

// The two pop-ups over the recipes. Each passes the player's choice to its callback.

class NationalCookTypeView : public ChoicePopover {
public:
    bool init(Call<COOKING_NATIONAL_TYPE> chosen);
};

class CookObjectSorview : public SortPopover {
public:
    bool init(Call<COOKSORT_ENUM> chosen);
};

// What the window's buttons show of the choice.
const char* cuisinePicture(COOKING_NATIONAL_TYPE cuisine);
const char* cookSortPicture(COOKSORT_ENUM sort);  // null: none
