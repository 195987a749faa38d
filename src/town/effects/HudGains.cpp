/*
 * Shows short notices in the HUD: a currency amount beside its panel, or a product and its amount
 * at the inventory button. Each builds an icon with a label as its child, animates them and
 * removes itself when the icon's sequence ends.
 */
#include "town/effects/HudGains.h"

#include "data/records/MapObj.h"
#include "game/flow/GameManager.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"

void HudGain::initWithValue(int amount, bool earned)
{
    bool paid = gain_ == Gain::Gold && amount < 0;  // only gold is shown with a minus sign
    // Other currencies always play their gain sound. Gold does so only if it was earned and isn't
    // negative.
    playGainSound(gain_, gain_ != Gain::Gold || (earned && !paid));
    Ref<Sprite> sign = signPicture(gain_, paid ? amount : 0);
    Node* icon = place(this, sign ? sign : make<Sprite>(), {104, -26}, Anchor::kMiddle);
    // For -50 gold the minus is part of the icon, so the label says just 50.
    Node* label = addOutlinedLabel(icon, paid ? unsignedAmount(amount) : getCurrencyFormat(amount),
                                   fromBottomRight(0, 0), {.width = 200, .height = 24}, Anchor::kBottomLeft);

    // Icon and label each need their own sequence. The notice ends after 1.1 s, when the icon has
    // faded out.
    auto appearAndFade = [] { return sequence({fadeIn(0.3f), delay(0.5f), fadeOut(0.3f)}); };
    icon->runAction(easeIn(moveBy(0.3f, {0, -30}), 0.3f));
    icon->runAction(sequence({appearAndFade(), call({this, &HudGain::DoCallBackMoveEnd})}));
    if (label) label->runAction(appearAndFade());
}

void ShowHarvestInfo::initWithProductObj(const MapObj* record)
{
    initWithIdandAmount(record->getProduct_id(), 1);
}

void ShowHarvestInfo::initWithIdandAmount(int productId, int amount)
{
    constexpr int kStartOpacity = 204;
    playGainSound(Gain::Exp, true);
    Ref<Sprite> goods = goodsPicture(productId);
    Node* icon = place(this, goods ? goods : make<Sprite>(), {-28, 6}, Anchor::kMiddle);
    icon->setScale(0.8f);
    icon->setOpacity(kStartOpacity);
    // In the tutorial the label shows 1, whatever the amount.
    std::string text = " + " + getCurrencyFormat(gameManager()->isTutorial() ? 1 : amount);
    Node* label = addOutlinedLabel(icon, text, {Anchor::kRight, {14, 0}},
                                   {.width = 80, .align = Align::Centre}, Anchor::kMiddle);
    if (label) label->setScale(1.2f);
    icon->runAction(sequence({easeIn(together({moveBy(0.5f, {0, 100}), fadeIn(0.5f)}), 0.25f), delay(0.2f),
                              fadeOut(0.35f), call({this, [this] { removeFromParent(); }})}));
}
