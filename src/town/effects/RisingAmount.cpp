/*
 * Builds the picture and text for one gain, plays its sound, then rises by 50 units within a
 * second and removes itself from its parent.
 */
#include "town/effects/RisingAmount.h"

#include "data/codes/texts/Town.h"
#include "ui/kit/Kit.h"

void RisingAmount::initWithValue(int amount)
{
    constexpr OutlineStyle kStyle{.width = 200, .height = 24};
    if (gain_ == Gain::Exp) {
        addOutlinedLabel(this, localeText(Text::kExperienceGained), {0, 0}, kStyle, Anchor::kLeft);
    } else {
        // Picture and number meet near the node's origin, so the width of neither matters.
        place(this, signPicture(gain_, amount), {0, 0}, Anchor::kRight);
        addOutlinedLabel(this, (gain_ == Gain::Cash ? "" : " ") + unsignedAmount(amount), {1, -3}, kStyle,
                         Anchor::kLeft);
    }
    playGainSound(gain_, amount >= 0);
    runAction(sequence({easeInOut(moveBy(1, {0, 50}), 2), call({this, [this] { removeFromParent(); }})}));
}
