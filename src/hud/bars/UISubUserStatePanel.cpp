/*
 * Lays out the currency plates of a window and keeps their counts up to date. The constructor only
 * builds the plates and enters the strip in a shared list; addTo then places it and fills in the
 * values. refreshOpenWindows walks that list through plain pointers, so a strip must leave it when
 * it is destroyed, which the destructor sees to.
 */
#include "hud/bars/UISubUserStatePanel.h"

#include "data/codes/ShopCodes.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "hud/bars/CountLabel.h"
#include "hud/bars/CurrencyPanels.h"

namespace {
std::vector<UISubUserStatePanel*> strips;  // of all open windows
}

UISubUserStatePanel::UISubUserStatePanel()
{
    strips.push_back(this);
    // The plates are placed from right to left. Each one overlaps the empty margin of the plate before.
    constexpr float kOverlap = 20;
    float left = 0;
    auto addPlate = [&](const PursePlate& look, float countFromRight) {
        auto* plate = add(this, {look.picture, {0, -4}});
        // With plates 200 and then 180 wide, `left` becomes -180 and then -340. A plate whose
        // picture is missing takes no room.
        if (plate) plate->setPositionX(left += kOverlap - plate->getContentSize().width);
        return look.addCount(plate, countFromRight);
    };
    cash_ = addPlate(kCashPlate, 14);
    gold_ = addPlate(kGoldPlate, 14);
    hearts_ = addPlate(kHeartPlate, 22);
    disable();
}

UISubUserStatePanel::~UISubUserStatePanel() { std::erase(strips, this); }

void UISubUserStatePanel::refreshOpenWindows()
{
    for (auto* strip : strips) strip->updateAll();
}

Ref<UISubUserStatePanel> UISubUserStatePanel::addTo(Node* window, Spot topRight, int z)
{
    auto strip = make<UISubUserStatePanel>();
    place(window, Ref<Node>(strip->getMenu()), topRight, Anchor::kTopRight, z);
    strip->updateAll();
    return strip;
}

void UISubUserStatePanel::SocialUpdate()
{
    // With 12 hearts and a maximum of 10, the plate shows 10.
    callIf(hearts_, &CountLabel::setCount,
           std::min(dataManager()->getUserHeart(), dataManager()->getMaxHeartCount()));
}

void UISubUserStatePanel::GoldUpdate()
{
    callIf(gold_, &CountLabel::setCount, std::min(dataManager()->getUserGold(), kMostGold));
}

void UISubUserStatePanel::CashUpdate() { callIf(cash_, &CountLabel::setCount, dataManager()->getUserCash()); }

void UISubUserStatePanel::updateAll()
{
    SocialUpdate();
    GoldUpdate();
    CashUpdate();
}
