/*
 * Keeps the look of the bulk actions in one constant table and builds the bonus ribbon. The views
 * ask lookOfBulkAction for a row by kind and may keep the reference, because the table lives as
 * long as the program.
 */
#include "hud/bulk/BulkActionLooks.h"

#include "data/codes/texts/Town.h"
#include "data/store/DataManager.h"

namespace {

using namespace BulkAction;

// Rows are found by kind, not by place, but the first one also serves any kind that has no row.
constexpr BulkActionLook kLooks[] = {
    {kWater, "water", Text::kBulkWater, "effect_once_water", "quickDoing_aniWater_", Text::kBulkWatering,
     Text::kBulkWatered},
    {kHarvest, "harvest", Text::kBulkHarvest, "effect_once_harvest", "quickDoing_aniHarvest_",
     Text::kBulkHarvesting, Text::kBulkHarvested},
    {kClean, "clean", Text::kBulkClean, "effect_once_clean", "quickDoing_aniClean_", Text::kBulkCleaning,
     Text::kBulkCleaned},
    {kAcceptStays, "help", Text::kBulkFarmStays, "effect_once_clean", "quickDoing_aniWork_",
     Text::kBulkAcceptingStays, Text::kBulkStaysAccepted},
    {kHearts, "heart", Text::kBulkHearts, "effect_once_clean", "quickDoing_aniWork_",
     Text::kBulkCollectingHearts, Text::kBulkHeartsCollected},
    {kSow, "crop", Text::kBulkSow, "effect_once_clean", "quickDoing_aniWork_", Text::kBulkSowing,
     Text::kBulkSown},
};

}  // namespace

const BulkActionLook& lookOfBulkAction(AtOnce_Do_Type kind)
{
    auto found = std::ranges::find(kLooks, kind, &BulkActionLook::kind);
    return found == std::end(kLooks) ? kLooks[0] : *found;
}

void addBonusRibbon(Node* parent, AtOnce_Do_Type kind, Point at, Point captionAt, Point secondCaptionAt)
{
    place(parent, "quickList_lableBonus@2x.png", at);
    const Node* first = addOutlinedLabel(parent, localeText(Text::kBulkExperience), captionAt, {.size = 20});
    // Only the y of secondCaptionAt counts. Its x follows the first caption: at x 16 with a width
    // of 60, the second starts at 16 + 60 + 4 = 80.
    secondCaptionAt.x = captionAt.x + first->getContentSize().width + 4;
    addOutlinedLabel(parent,
                     localeText(kind == kHarvest ? Text::kExtraTwentyPercent : Text::kExtraTenPercent),
                     secondCaptionAt, {.size = 20, .color = {255, 255, 104}});
}
