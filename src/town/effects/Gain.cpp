/*
 * Holds what the gain effects share: the sign icons and sounds of each currency, and the basic
 * movements of flying pictures. The functions look up their names in one table, which is indexed
 * by the value of Gain, so a new kind needs a row at the same place.
 */
#include "town/effects/Gain.h"

#include "data/records/Buff.h"
#include "data/records/MapObj.h"
#include "data/records/VilBuffData.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "data/util/Bounds.h"
#include "data/util/SoundUtil.h"
#include "ui/kit/Kit.h"

namespace {

struct Look {
    const char *picture, *up, *down;
};
constexpr Look kLooks[] = {
    // in the order of Gain
    {"Gold", "effect_GoldUp", "effect_GoldDown"},
    {"Cash", "effect_SeedUp", "effect_SeedDown"},
    {"heart", "effect_HeartUp", "effect_HeartDown"},
    {"exp", "effect_ExpUP", "effect_ExpUP"},
};

const Look& lookOf(Gain gain) { return kLooks[static_cast<int>(gain)]; }

}  // namespace

Ref<Sprite> signPicture(Gain gain, int amount)
{
    // Zero counts as a gain: Gold with -5 gives "C_StatusIcon_Gold-@2x.png", with 0 the plus icon.
    return picture(formatText("C_StatusIcon_%s%s@2x.png", lookOf(gain).picture, amount < 0 ? "-" : "+"));
}

void playGainSound(Gain gain, bool gained)
{
    SoundUtil::playSound(gained ? lookOf(gain).up : lookOf(gain).down);
}

// Widened before std::abs, because the lowest int has no positive counterpart in int.
std::string unsignedAmount(int amount) { return getCurrencyFormat(std::abs(int64_t(amount))); }

Node* FlyingEffect::addPicture(Ref<Sprite> picture, int z)
{
    if (!picture) picture = make<Sprite>();
    addChild(picture, z);
    return picture;
}

void FlyingEffect::flyExp(Node* picture, Call<> arrived)
{
    picture->runAction(
        sequence({bezierTo(0.6f, {-40, -100}, {-300, 0}, subPanelPos_), hide(), call(arrived)}));
}

ActionRef FlyingEffect::hop(Point first, Point second)
{
    // The two jumps add up: (-30, 0) and (-15, 0) leave the picture 45 to the left after one
    // second.
    return sequence({jumpBy(0.5f, first, 30, 1), jumpBy(0.5f, second, 15, 1)});
}
