/*
 * Shows a payment or a weekly quest reward as an icon with text that drifts upwards and fades.
 * Both entry points place the parts first and then give each child the same movement, so a part
 * added after that loop would stand still.
 */
#include "town/effects/QuickShowCashInfo.h"

#include <map>

#include "data/codes/ObjectTypes.h"
#include "data/codes/RewardCodes.h"
#include "town/effects/Gain.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"

void QuickShowCashInfo::initWithValue(int amount, PRODUCT_TYPE currency)
{
    // Any currency other than cash and hearts is shown as gold.
    Gain gain = currency == ptCash ? Gain::Cash : currency == ptHeart ? Gain::Heart : Gain::Gold;
    place(this, signPicture(gain, -1), {0, 0}, Anchor::kRight);
    // A payment of -50 reads " 50", because the icon already carries the minus.
    addOutlinedLabel(this, (amount < 0 ? " " : "+") + unsignedAmount(amount), {8, -12},
                     {.width = 80, .height = 24}, Anchor::kBottomLeft);
    playGainSound(Gain::Cash, amount >= 0);
    for (auto& part : getChildren()) {
        part->setOpacity(0);
        // The parts fade in, settle and fade out. The sequence takes 1.8 s, and its end removes
        // the whole node.
        part->runAction(
            sequence({together({easeOut(moveBy(0.3f, {0, 20}), 0.3f), fadeTo(0.3f, 255)}),
                      moveBy(0.2f, {0, -10}), delay(0.5f), together({moveBy(0.3f, {0, 20}), fadeOut(0.3f)}),
                      delay(0.5f), call({this, [this] { removeFromParent(); }})}));
    }
}

void QuickShowCashInfo::initWeeklyQuestWithValue(const std::string& text, REWARD_CODE reward)
{
    constexpr int kPartTag = 1234567;
    // Other rewards get no icon, just the text.
    if (isOneOf(reward, {rcGold, rcCash, rcHearts, rcExperience}))
        place(this, filling(rewardIcon(reward), {86, 76}), {40, -30}, Anchor::kMiddle);
    addOutlinedLabel(this, text, {88, -60}, {.size = 22, .width = 172, .edge = {36, 99, 11}, .height = 60},
                     Anchor::kBottomLeft);
    playGainSound(Gain::Cash, true);
    for (auto& part : getChildren()) {
        part->setTag(kPartTag);
        // The parts only fade out here; the node itself stays in place.
        part->runAction(together({moveBy(0.5f, {0, 35}), fadeOut(0.5f)}));
    }
}
