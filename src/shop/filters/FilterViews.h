#pragma once

#include "data/codes/ShopCodes.h"
#include "ui/kit/Popover.h"

// The pop-ups that filter or sort the lists of the shops and the storage. The caller stores the choice and
// rebuilds its list:
//
//     addPopover<ObjectSortView>(this, Call<int>(this, &MyHouseView::sortStorage), ShopSort::kNameFirst);

// Chooses a band of ten levels. The callback gets its number, or 0 for all levels.
class ShopCropLevelView : public ChoicePopover {
public:
    bool init(Call<int> chosen);
};

// The choice "All", and below it `bands` level bands in two columns.
std::vector<ChoicePopover::Choice> levelBandChoices(int bands, float left);

// Chooses a type of object. The callback gets the shop tab of that type.
class ObjectShopTypeView : public ChoicePopover {
public:
    bool init(Call<SHOP_TAB_TYPE> chosen);
};

// The sort orders for crops and buildings
class ShopCropTypeView : public SortPopover {
public:
    bool init(Call<SHOPSORT_ENUM> chosen);
};

// The sort orders for decorations
class ObjectSortView : public SortPopover {
public:
    bool init(Call<SHOPSORT_ENUM> chosen, SHOPSORT_ENUM unsorted = ShopSort::kAsLoaded);
};

// The sort orders for decorations in the storage, which can also be sorted by name
class StrageObjectSortView : public SortPopover {
public:
    bool init(Call<SHOPSORT_ENUM> chosen);
};
