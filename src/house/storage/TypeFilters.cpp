/*
 * Shows the chosen filter as a badge on the type button and turns the same filter table into
 * pop-up buttons.
 */
#include "house/storage/TypeFilters.h"

#include "data/util/Items.h"

#include <algorithm>

void showTypeFilter(Node* typeButton, std::span<const TypeFilter> filters, int chosen, int tag)
{
    if (!typeButton) return;
    auto filter = std::ranges::find(filters, chosen, &TypeFilter::code);
    typeButton->removeChildByTag(tag);
    // An unknown code shows the first entry, so the table must not be empty.
    const char* name = filter == filters.end() ? filters.front().badge : filter->badge;
    if (auto* badge = place(typeButton, name, {16, 4}, Anchor::kBottomLeft, 1)) badge->setTag(tag);
}

std::vector<ChoicePopover::Choice> typeChoices(std::span<const TypeFilter> filters)
{
    std::vector<ChoicePopover::Choice> choices;
    for (auto& filter : filters) {
        // Cell 1 is skipped: the second button gets cell 2, at 34, 82.
        size_t cell = choices.empty() ? 0 : choices.size() + 1;
        if (filter.button)
            choices.push_back(
                {filter.button, fromTop(cell % 2 ? 230 : 34, float(18 + cell / 2 * 64)), filter.code});
    }
    return choices;
}
