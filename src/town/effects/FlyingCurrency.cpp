/*
 * Lets one or more pictures hop sideways for a second, then sends them along a curve to the HUD
 * panel, where the amount is shown. DoInitMove() starts the hops, each hop ends in DoIconMove(),
 * and each flight ends in DoExpAni(), which removes the effect. DoFriendIconMove() diverts the
 * last picture to the inventory button, but ends in DoExpAni() too.
 */
#include "town/effects/FlyingCurrency.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"
#include "ui/screens/UIManager.h"
#include "villager/walking/Villager.h"

namespace {

// How far the pictures hop sideways. One of the rows is chosen at random.
constexpr int kRows = 6, kColumns = 3;
constexpr int kAlone[kRows] = {-30, 30, -40, 40, 25, -25};
// Each row mixes both directions, so three pictures never all hop to the same side.
constexpr int kTogether[kRows][kColumns] = {{-15, -35, 30}, {15, 35, -30}, {-20, -40, 25},
                                            {20, 40, -25},  {-25, 15, 40}, {25, -15, -40}};

Ref<Sprite> pictureOf(Gain gain)
{
    if (gain == Gain::Cash) return fieldIcon("seed@2x.png");
    return picture(formatText("C_iconField_%s@2x.png", gain == Gain::Gold    ? "gold"
                                                       : gain == Gain::Heart ? "heart"
                                                                             : "exp"));
}

}  // namespace

void FlyingCurrency::initWithVilObj(Villager* villager, int amount, int pictures)
{
    villager_ = villager;
    amount_ = amount;
    pictures = std::clamp(pictures, 1, kMostPictures);
    while (pictures-- > 0) addPicture(pictureOf(gain_));
    DoInitMove();
}

void FlyingCurrency::DoInitMove()
{
    // All pictures share one row. In row 0 three pictures hop by -15, -35 and 30, and a fourth
    // starts again at -15. A single picture hops by -30 and then -15, but its column in kTogether
    // still picks the side of its flight.
    uint32_t row = Random::next() % kRows;
    int i = 0;
    for (auto& picture : getChildren()) {
        int side = kTogether[row][i++ % kColumns], way = getChildrenCount() == 1 ? kAlone[row] : side;
        // Needed for rewardShowIconMove(), which may call this while an earlier hop or flight is
        // still going.
        picture->stopAllActions();
        picture->runAction(
            sequence({hop({float(way), 0}, {float(way / 2), 0}),
                      callWithNode({this, [this, side](Node* icon) { DoIconMove(icon, side); }})}));
    }
}

void FlyingCurrency::DoIconMove(Node* picture, int side)
{
    float outward = side >= 1 ? 1 : -1;
    Point at = picture->getPosition();
    // The target is read only now, so it can still be set during the hop. From (-45, 0) with a
    // negative side, the curve bends through (-65, -50) and (-195, 0).
    picture->runAction(
        sequence({bezierTo(0.6f, at + Point{20 * outward, -50}, {at.x + 150 * outward, 0}, subPanelPos_),
                  call({this, &FlyingCurrency::DoExpAni})}));
}

void FlyingCurrency::DoFriendIconMove()
{
    if (getChildrenCount() == 0) return;
    Ref<Node> last = getChildren().back();
    last->stopAllActions();
    last->runAction(sequence({bezierTo(0.6f, {-100, 100}, {100, -20}, subInvenPos_),
                              call({this, &FlyingCurrency::DoFriendInvenAni})}));
}

void FlyingCurrency::DoFriendInvenAni()
{
    uiManager()->invenShakeAniStart();
    DoExpAni();
}

Rect FlyingCurrency::getObjectRect() const
{
    if (!villager_) return {};
    Size size = villager_->getVillagerSize();
    return {villager_->getPosition() + Point{-size.width / 2, size.height / 2}, size};
}

void FlyingCurrency::DoExpAni()
{
    // The first arrival takes the whole effect away, including pictures still on their way, and
    // reports the full amount rather than a share.
    removeFromParent();
    switch (gain_) {
        case Gain::Heart:
            return uiManager()->showNewHeartInfoPanel(amount_);
        case Gain::Gold:
            return uiManager()->showNewGoldInfoPanel(amount_, true);
        case Gain::Exp:
            return uiManager()->showNewExpInfoPanel(amount_);
        case Gain::Cash:
            return uiManager()->showNewCashInfoPanel(amount_);
    }
}
