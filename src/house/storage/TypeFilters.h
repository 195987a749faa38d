#pragma once

#include "ui/kit/Popover.h"

// A choice of the type button above the storage and the inventory. The first of a table lets everything pass.
struct TypeFilter {
    int code;
    const char* badge;   // on the type button, while it is chosen
    const char* button;  // in the chooser; null: it isn't offered there
};

// Chooses what the storage shows.
class StorageTypeView : public ChoicePopover {
public:
    bool init(Call<int> chosen);
    void selectTypeBank();  // without a button of its own
};

// In place of the badge with this tag.
void showTypeFilter(Node* typeButton, std::span<const TypeFilter> filters, int chosen, int tag);
// The buttons of a chooser: the first above two columns of the others.
std::vector<ChoicePopover::Choice> typeChoices(std::span<const TypeFilter> filters);
