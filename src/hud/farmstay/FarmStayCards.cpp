/*
 * Shows the farm stay cards of a building: its status, the question whether to accept a guest, the
 * offer to a visitor and the end of a stay. Each initWithTHObj builds its card from the factory's
 * data, and closeAnimation names the factory's method that closes it. The accept panel is a child
 * of the status card, which raises itself while the panel is open and removes it when the panel
 * calls back. An answer goes to FarmStayManager first; then the card and the panel leave, each
 * with its own animation.
 */
#include "hud/farmstay/FarmStayCards.h"

#include "data/codes/TownCodes.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/rules/FarmStayManager.h"
#include "game/timers/HeartBeat.h"
#include "town/layers/TownPanelLayer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/dialogs/THAlertView.h"

namespace {

constexpr int kCardZ = 2;
constexpr float kQuick = 0.2f, kButtonWay = 110;
constexpr const char* kStayIcon = "friendsProfile_iconFarmstay@2x.png";
enum ButtonTag { kAcceptButton = 1, kRejectButton };

struct StatusLook {
    const char *picture, *text;
};

// No stay means vacant and kRequested means waiting; every other status counts as under way.
StatusLook lookOf(const FarmStayInfo* stay)
{
    if (!stay) return {"friendsProfile_none@2x.png", Text::kStayVacant};
    if (stay->getStatus() == StayStatus::kRequested)
        return {"friendsProfile_wait@2x.png", Text::kStayRequested};
    return {"friendsProfile_stay@2x.png", Text::kStayUnderWay};
}

// Returns null when the visitor has neither a stay nor a coupon left.
const char* offerIcon(bool secret)
{
    // Stays come before coupons: with one stay and three coupons left, a stay icon shows. Coupons
    // matter only when no stay is left.
    if (dataManager()->getFarmStayLimit() > 0)
        return secret ? "friendsStay_IconPass@2x.png" : "friendsStay_IconStay@2x.png";
    if (dataManager()->getUserCoupon() < 1) return nullptr;
    return secret ? "friendsStay_IconCouponPass@2x.png" : "friendsStay_IconCoupon@2x.png";
}

}  // namespace

// ---------------------------------------------------------------- Status card

void FarmStayStatusPanel::initWithTHObj(TillhavenObject* factory)
{
    const FarmStayInfo* stay = factory->getFarmStayInfo();
    StatusLook look = lookOf(stay);
    addCard(factory, look.picture, {0, 0}, Anchor::kBottom, kCardZ);
    addLabel(card_, localeText(look.text), fromMiddle(0, -28),
             {.size = 20, .width = 102, .align = Align::Centre, .color = {89, 67, 53}, .height = 30},
             Anchor::kTop);
    // The lock of a secret stay shows only while there is no current stay; otherwise the guest's
    // photo and rank are shown.
    if (stay) {
        addPhoto(stay->getFUrl(), {-2, 45}, Anchor::kBottom);
        addCornerIcon(card_, kStayIcon, 42);
        addFriendRank(card_, stay->getFUid(), stay->getFLv(), 80);
    } else if (factory->getSecretFarmStayInfo()) {
        place(card_, "shop_lock_icon@2x.png", {Anchor::kTop, {0, -30}}, Anchor::kTop, 15);
    }
    showAnimation();
}

void FarmStayStatusPanel::showAnimation()
{
    for (auto& part : getChildren()) {
        fadeInAll(part, kQuick);
        // The parts drop by 45 and spring back by 5, so they come to rest 40 below where
        // initWithTHObj placed them.
        part->runAction(sequence({moveBy(kQuick, {0, -45}), moveBy(0.1f, {0, 5})}));
    }
}

void FarmStayStatusPanel::closeAnimation() { popAwayAtHome(&TillhavenObject::closeFarmStayStatusPanel); }

void FarmStayStatusPanel::moveUp()
{
    constexpr float kTime = 0.25f;
    for (Node* part : {card_.get(), photo_.get()}) {
        if (!part) continue;
        part->runAction(moveBy(kTime, {0, 100}));
        fadeOutAll(part, kTime);
    }
}

void FarmStayStatusPanel::moveDown()
{
    constexpr float kTime = 0.4f;
    for (Node* part : {card_.get(), photo_.get()}) {
        if (!part) continue;
        part->runAction(together({moveBy(kTime, {0, -140}), scaleBy(kTime, 0.8f)}));
        fadeOutAll(part, kTime);
    }
}

void FarmStayStatusPanel::showFarmStayAcceptPanel()
{
    constexpr int kAboveCard = 30;
    // While a panel is open, a second call does nothing. Otherwise usualZ_ would be overwritten
    // with kAskingZ, and the card would stay raised after closing.
    auto panel = acceptPanel_ ? nullptr : make<FarmStayAcceptPanel>();
    if (!panel) return;
    acceptPanel_ = panel;
    panel->setStautsPanel(this);
    addChild(panel, kAboveCard);
    panel->doAnimate();
    usualZ_ = getZOrder();
    setZOrder(TownPanelLayer::kAskingZ);
}

bool FarmStayStatusPanel::isAsking() const { return acceptPanel_; }

void FarmStayStatusPanel::closeFarmStayAcceptPanel()
{
    if (!acceptPanel_) return;
    setZOrder(usualZ_);
    removeChild(acceptPanel_);
    acceptPanel_.reset();
}

// ---------------------------------------------------------------- Accept and reject

bool FarmStayAcceptPanel::init()
{
    constexpr Point kMiddle{0, 46}, kButtons = {0, 52};
    background_ = place(this, pictureOrBlank("friendsProfile_selBg@2x.png"), kMiddle, Anchor::kMiddle);
    background_->setScale(0.1f);
    buttons_ = addButtons(this, this,
                          {{"friendsProfile_sel_btnOk", kButtons, &FarmStayAcceptPanel::doAccept,
                            Anchor::kMiddle, kAcceptButton},
                           {"friendsProfile_sel_btnNo", kButtons, &FarmStayAcceptPanel::doReject,
                            Anchor::kMiddle, kRejectButton}});
    // init fails without buttons, so the methods below use buttons_ without a check.
    return buttons_ != nullptr;
}

// A positive `way` sends accept to the right and reject to the left. Both start at the same point,
// so 110 leaves them 220 apart, and -110 brings them together again.
void FarmStayAcceptPanel::spreadButtons(float way)
{
    for (auto& button : buttons_->getChildren())
        button->runAction(moveBy(kQuick, {button->getTag() == kAcceptButton ? way : -way, 0}));
}

void FarmStayAcceptPanel::doAnimate()
{
    background_->runAction(scaleTo(kQuick, 1));
    spreadButtons(kButtonWay);
}

void FarmStayAcceptPanel::closeAnimate()
{
    // Taps are shut off first, so that no second answer is sent during the 0.2 seconds before the
    // card removes the panel.
    buttons_->setEnabled(false);
    spreadButtons(-kButtonWay);
    fadeOutAll(this, kQuick);
    runAction(sequence({delay(kQuick), call({card_.get(), &FarmStayStatusPanel::closeFarmStayAcceptPanel})}));
}

// Null when the card or its factory is gone or the factory has no stay, so an answer is sent only
// for a stay that is still there.
TillhavenObject* FarmStayAcceptPanel::askedFactory() const
{
    TillhavenObject* factory = callIf(card_.get(), &THStatePanel::getEObj);
    return factory && factory->getFarmStayInfo() ? factory : nullptr;
}

void FarmStayAcceptPanel::doAccept()
{
    TillhavenObject* factory = askedFactory();
    if (!factory) return;
    Ref<MapObj> record = MapObj::mapObjWithMapObj(factory->getMapObj());
    record->setExpireTime(0);  // while a guest stays, the product doesn't spoil
    FarmStayManager::shareInstance()->requestAccept(factory->getFarmStayInfo()->getObjUid(),
                                                    record->getObjectString());
    // moveDown takes along only the card and the photo; the panel with the buttons needs
    // closeAnimate.
    card_->moveDown();
    closeAnimate();
}

// This only asks. The request is sent from callbackTHAlertView after OK.
void FarmStayAcceptPanel::doReject() { THAlertView::ask(localeText(Text::kSendGuestAway), this); }

void FarmStayAcceptPanel::callbackTHAlertView(int /*tag*/, THAlertView_ButtonType button)
{
    TillhavenObject* factory = askedFactory();
    // The stay is looked up at this point because it may have gone while the question was open.
    // Any button but OK leaves the card and the panel as they are.
    if (!factory || button != AlertButton::kOk) return;
    FarmStayManager::shareInstance()->requestReject(factory->getFarmStayInfo()->getObjUid());
    card_->moveUp();
    closeAnimate();
}

// ---------------------------------------------------------------- Offer and completion

void FarmStayRequestPanel::initWithTHObj(TillhavenObject* factory)
{
    addCard(factory, "friendsStay_ballon@2x.png", {0, 0}, Anchor::kMiddle, kCardZ);
    // A visitor with neither a stay nor a coupon left still gets the balloon, but without an icon.
    if (const char* icon = offerIcon(factory->getSecretFarmStayInfo() != nullptr))
        place(card_, icon, fromBottomRight(14, 30), Anchor::kBottomRight, 2);
}

void FarmStayRequestPanel::closeAnimation() { popAway(&TillhavenObject::closeFarmStayRequestPanel); }

void FarmStayCompletePanel::initWithTHObj(TillhavenObject* factory)
{
    addCard(factory, "friendsProfile_bg@2x.png", {0, -20}, Anchor::kBottom, kCardZ);
    addCornerIcon(card_, kStayIcon, 20);
    const FarmStayInfo* stay = factory->getFarmStayInfo();
    // Without a stay the card keeps just its corner icon.
    if (!stay) return;
    addPhoto(stay->getFUrl(), {-2, 0}, Anchor::kBottom);
    addFriendRank(card_, stay->getFUid(), stay->getFLv(), 70);
}

void FarmStayCompletePanel::closeAnimation()
{
    popAwayAtHome(&TillhavenObject::closeFarmStayCompletePanel);
    // closing_ is read after popAwayAtHome, so setTouch runs only if the card is closing by then.
    if (closing_) HeartBeat::shareManager()->setTouch();
}
