#include "hud/bulk/BulkActionLooks.h"

#include "data/codes/Languages.h"
#include "data/store/DataManager.h"

namespace {

using namespace BulkAction;

constexpr BulkActionLook kLooks[] = {
    {kWater, "water", "4105", "effect_once_water", "quickDoing_aniWater_", "4114", "4110"},
    {kHarvest, "harvest", "4106", "effect_once_harvest", "quickDoing_aniHarvest_", "4115", "4111"},
    {kClean, "clean", "4107", "effect_once_clean", "quickDoing_aniClean_", "4116", "4112"},
    {kAcceptStays, "help", "0560", "effect_once_clean", "quickDoing_aniWork_", "4227", "0563"},
    {kHearts, "heart", "0561", "effect_once_clean", "quickDoing_aniWork_", "4228", "0564"},
    {kSow, "crop", "0562", "effect_once_clean", "quickDoing_aniWork_", "4229", "0565"},
};

}  // namespace

const BulkActionLook& lookOfBulkAction(AtOnce_Do_Type kind)
{
    auto found = std::ranges::find(kLooks, kind, &BulkActionLook::kind);
    return found == std::end(kLooks) ? kLooks[0] : *found;
}

void addBonusRibbon(Node* parent, AtOnce_Do_Type kind, Point at, Point captionAt, Point secondCaptionAt)
{
    if (dataManager()->getLanguage() == Language::kJapanese) secondCaptionAt.x -= 10;
    place(parent, "quickList_lableBonus@2x.png", at);
    addOutlinedLabel(parent, localeText("0135"), captionAt, {.size = 20});
    addOutlinedLabel(parent, localeText(kind == kHarvest ? "0131" : "0130"), secondCaptionAt,
                     {.size = 20, .color = {255, 255, 104}});
}
