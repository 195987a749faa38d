#include "town/effects/FlyingCurrency.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"
#include "ui/screens/UIManager.h"

namespace {

// How far the pictures hop sideways. One row is chosen by chance.
constexpr int kRows = 6, kColumns = 3;
constexpr int kAlone[kRows] = {-30, 30, -40, 40, 25, -25};
constexpr int kTogether[kRows][kColumns] = {{-15, -35, 30}, {15, 35, -30}, {-20, -40, 25},
                                            {20, 40, -25},  {-25, 15, 40}, {25, -15, -40}};

Ref<Sprite> pictureOf(Gain gain)
{
    if (gain == Gain::Cash) return fieldIcon("seed@2x.png");
    return picture(format("C_iconField_%s@2x.png", gain == Gain::Gold    ? "gold"
                                                   : gain == Gain::Heart ? "heart"
                                                                         : "exp"));
}

}  // namespace

void FlyingCurrency::DoInitMove(int amount, int pictures)
{
    amount_ = amount;
    pictures = std::clamp(pictures, 1, kMostPictures);
    uint32_t row = Random::next() % kRows;
    for (int i = 0; i < pictures; ++i) {
        int side = kTogether[row][i % kColumns], way = pictures == 1 ? kAlone[row] : side;
        addPicture(pictureOf(gain_))
            ->runAction(
                sequence({hop({float(way), 0}, {float(way / 2), 0}),
                          callWithNode({this, [this, side](Node* icon) { DoIconMove(icon, side); }})}));
    }
}

void FlyingCurrency::DoIconMove(Node* picture, int side)
{
    float outward = side >= 1 ? 1 : -1;
    Point at = picture->getPosition();
    picture->runAction(
        sequence({bezierTo(0.6f, at + Point{20 * outward, -50}, {at.x + 150 * outward, 0}, subPanelPos_),
                  call({this, &FlyingCurrency::DoExpAni})}));
}

void FlyingCurrency::DoExpAni()
{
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
