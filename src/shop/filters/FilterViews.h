#pragma once

#include "data/codes/ShopCodes.h"
#include "ui/kit/Popover.h"

// The pop-ups that narrow or order the lists of the shops and the storage. The caller stores the choice
// and builds its list anew:
//
//     addPopover<ObjectSortView>(this, Call<int>(this, &MyHouseView::sortStorage), ShopSort::kNameFirst);

// Gives a band of ten levels; 0: all.
class ShopCropLevelView : public ChoicePopover {
public:
    bool init(Call<int> chosen);
};

// "All", and below it so many bands in two columns.
std::vector<ChoicePopover::Choice> levelBandChoices(int bands, float left);

// Gives the tab of a type of object.
class ObjectShopTypeView : public ChoicePopover {
public:
    bool init(Call<SHOP_TAB_TYPE> chosen);
};

// The orders of crops and buildings
class ShopCropTypeView : public SortPopover {
public:
    bool init(Call<SHOPSORT_ENUM> chosen);
};

// The orders of decorations
class ObjectSortView : public SortPopover {
public:
    bool init(Call<SHOPSORT_ENUM> chosen, SHOPSORT_ENUM unsorted = ShopSort::kAsLoaded);
};

// The same, and by name
class StrageObjectSortView : public SortPopover {
public:
    bool init(Call<SHOPSORT_ENUM> chosen);
};
