#pragma once

#include "ui/kit/Popover.h"

// A choice of the type button above the storage and the inventory. The first entry of each table shows
// everything.
struct TypeFilter {
    int code;
    const char* badge;   // picture on the type button while this filter is chosen
    const char* button;  // its button in the pop-up; null: the pop-up doesn't offer this filter
};

// The pop-up that chooses which type of object the storage shows.
class StorageTypeView : public ChoicePopover {
public:
    bool init(Call<int> chosen);
    void selectTypeBank();  // chooses the vaults, which have no button in the pop-up
};

// Replaces the badge with this tag on the type button by the badge of the chosen filter.
void showTypeFilter(Node* typeButton, std::span<const TypeFilter> filters, int chosen, int tag);
// The buttons of a type pop-up: the first one on top, the others below it in two columns.
std::vector<ChoicePopover::Choice> typeChoices(std::span<const TypeFilter> filters);
