/*
 * Fills the result card from the dictionary, slides it in and closes it after OK. init chooses
 * between two layouts by the kind of action: initWithExp splits the experience into earned and
 * bonus, and initWithResult shows a picture with a count. DoOK starts the slide out and gives it
 * DoClose as its callback, which tells UIManager to close the card.
 */
#include "hud/bulk/AtOnceResult.h"

#include "data/codes/TownCodes.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "hud/bulk/BulkActionLooks.h"
#include "ui/kit/UINode.h"
#include "ui/parts/ItemPictures.h"
#include "ui/screens/UIManager.h"

using namespace BulkAction;

namespace {

constexpr float kFade = 0.3f;

// `share` runs across the width and `down` from the top edge: belowTop(0.25f, 138) is a quarter of
// the way across and 138 below the top.
constexpr Spot belowTop(float share, float down) { return {{share, 1}, {0, -down}}; }

}  // namespace

bool AtOnceResult::init(const Dictionary* result)
{
    if (!result) return false;
    AtOnce_Do_Type kind = result->integer("AtOnceType");
    if (!ModalView::init(earnsExperience(kind) ? "quickResult_bg@2x.png" : "getItem_item_bg@2x.png"))
        return false;
    rays_ = addRays();
    SoundUtil::playSound("effect_once_complete");
    // An experience card needs both numbers; if either is missing, both are shown as 0.
    if (!earnsExperience(kind))
        initWithResult(kind, result->integer("cnt"), result->integer("objId"));
    else if (result->has("AllExp") && result->has("BonusExp"))
        initWithExp(kind, result->integer("AllExp"), result->integer("BonusExp"));
    else
        initWithExp(kind, 0, 0);
    // The card starts one full view height away from the middle, and the move below brings it in.
    panel()->setPosition(fromMiddle(0, getContentSize().height).on(this));
    move(moveTo(kSlide, fromMiddle(0, 0).on(this)), {});
    return true;
}

void AtOnceResult::initWithExp(AtOnce_Do_Type kind, int total, int bonus)
{
    const BulkActionLook& look = lookOfBulkAction(kind);
    place(panel(), look.iconPicture(), fromTop(28, -54));
    Point ribbon = fromTop(146, -24).on(panel());
    addBonusRibbon(panel(), kind, ribbon, ribbon + Point{22, -14}, ribbon + Point{64, -14});
    addOutlinedLabel(panel(), localeText(look.result), belowTop(0.5f, 54),
                     {.width = panel()->getContentSize().width - 40, .align = Align::Centre, .height = 48},
                     Anchor::kTop);

    auto addLine = [this](const std::string& text, Spot at, float width, Color color) {
        auto size = static_cast<float>(UINode::getFontSize());
        addLabel(panel(), text, at,
                 {.size = size, .width = width, .align = Align::Centre, .color = color, .height = size},
                 Anchor::kTop);
    };
    auto addColumn = [&](float share, const char* caption, int64_t amount, Color color) {
        addLine(localeText(caption), belowTop(share, 138), 170, color);
        addLine(getCurrencyFormat(amount), belowTop(share, 170), 170, color);
    };
    // The total already includes the bonus: 120 with a bonus of 20 shows 100 earned, 20 bonus and
    // 120 in total. The difference is taken in 64 bits, so it can't overflow.
    addColumn(0.25f, Text::kBulkEarned, int64_t{total} - bonus, Ink::kBrown);
    addColumn(0.75f, Text::kBulkBonus, bonus, {171, 76, 31});
    addLine(localeText(Text::kBulkTotal) + " " + getCurrencyFormat(total), belowTop(0.5f, 223), 300,
            {35, 115, 56});
    addButton(panel(), this, {"quickResult_btnOk", {20, 20}, &AtOnceResult::DoOK, Anchor::kBottomLeft});
}

// Sowing shows an empty field together with the chosen crop, while the other kinds get a reward
// picture. The count is passed to the result text below it.
void AtOnceResult::initWithResult(AtOnce_Do_Type kind, int count, int cropId)
{
    const BulkActionLook& look = lookOfBulkAction(kind);
    if (kind == kSow) {
        place(panel(), fitted(assetPicture("%d.png", kEmptyFieldId), kObjectBox), fromMiddle(0, 20),
              Anchor::kMiddle);
        // An ID that finds no crop leaves just the field picture.
        if (auto crop = dataManager()->getObjectInfoByID(cropId))
            place(panel(), fitted(assetPicture("%d.png", crop->getRes_id()), {130, 114}),
                  {Anchor::kBottom, {0, 180}}, Anchor::kBottom);
    } else {
        place(panel(), kind == kHearts ? "quest_rewardType_Heart@2x.png" : "rewardType_Help@2x.png",
              fromMiddle(0, 50), Anchor::kMiddle);
    }
    addOutlinedLabel(panel(), localeText(look.caption), belowTop(0.5f, 16),
                     {.width = 230, .align = Align::Centre, .height = 24}, Anchor::kTop);
    addLabel(panel(), localeText(look.result, count), belowTop(0.5f, 255),
             {.width = 266, .align = Align::Centre, .height = 48}, Anchor::kTop);
    addButton(panel(), this, {"getItem_btnOk", belowTop(0.5f, 310), &AtOnceResult::DoOK, Anchor::kTop});
}

void AtOnceResult::DoOK()
{
    if (rays_) rays_->runAction(fadeOut(kFade));
    // The last argument returns the motion unchanged, so it adds no easing to the slide.
    slideOut(Side::Below, {this, &AtOnceResult::DoClose}, kSlide, [](ActionRef even, float) { return even; });
}

void AtOnceResult::DoClose() { uiManager()->closeCompleteAtOnceInfoPanel(); }
