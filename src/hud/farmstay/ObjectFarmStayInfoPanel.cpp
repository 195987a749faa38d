/*
 * Runs the window in which a visitor follows a friend's factory and asks for a stay. doInitial
 * builds the window, draws the request button and starts a tick each second that leads to
 * countDown, which closes the window once the work is done. If the factory has a secret stay, the
 * first tap opens the PIN pad; matchFarmStayPassword then sets pinMatched_ and redraws the button,
 * and the next tap sends the request.
 */
#include "hud/farmstay/ObjectFarmStayInfoPanel.h"

#include "data/codes/CashCodes.h"
#include "data/codes/TutorialSteps.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/records/social/SecretFarmStayInfo.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/FarmStayManager.h"
#include "town/objects/TillhavenObject.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

namespace {
// The PIN is compared as a number, so a typed 0042 counts as 42.
int typedPin() { return toInt(dataManager()->getFarmStayPassword()); }
}  // namespace

ObjectFarmStayInfoPanel::ObjectFarmStayInfoPanel() : ProductionWindow(UITag::kFarmStayInfoPanel) {}

void ObjectFarmStayInfoPanel::doInitial(TillhavenObject* factory, bool ingredientsMissing)
{
    // Must be set before the button is drawn, which reads it to choose the colour and the handler.
    ingredientsMissing_ = ingredientsMissing;
    bool working = buildFor(factory);
    initRequestFarmStayButton();
    // Objects of another town get no pulse, so the window updates the time itself.
    schedule(&ObjectFarmStayInfoPanel::doInitGeneratedTime, 1);
    // Fills in the time at once, since the first tick comes a second later.
    if (isTermOver())
        showTime("-");
    else if (working)
        countDown(record()->getState() == osBuilding ? constructionLeft() : secondsLeft());
}

bool ObjectFarmStayInfoPanel::showsAmountOf(int productType) const { return productType == ptItem; }

void ObjectFarmStayInfoPanel::countDown(int64_t left)
{
    int64_t now = dataManager()->getServerTimeByMSec();
    MapObj* factory = record();
    // The work counts as finished from the end time up to, but not including, the expire time.
    // With an end of 1000 and an expiry of 5000, 999 and 5000 just update the timer, while 1000
    // goes on to close the window.
    if (now < factory->getEndTime() || now >= factory->getExpireTime()) return updateTimer(left);

    unschedule(&ObjectFarmStayInfoPanel::doInitGeneratedTime);
    // A record that is already complete is left alone, and the window just closes.
    if (object() && factory->getConstructionStep() != osComplete) {
        object()->removeFarmStayRequestPanel();
        factory->setConstructionStep(osComplete);
        factory->setState(osComplete);
        object()->initStateView();
    }
    doClose();
}

bool ObjectFarmStayInfoPanel::needsPin() const
{
    return !pinMatched_ && callIf(object(), &TillhavenObject::getSecretFarmStayInfo);
}

void ObjectFarmStayInfoPanel::initRequestFarmStayButton()
{
    discard(requestMenu_);
    // The PIN comes first, then free stays, then coupons. With a limit of 0 and two coupons the
    // coupon button shows; with neither left there is no button, and the old one is already gone.
    const char* picture = needsPin()                              ? "makeNow_friends_btnPass"
                          : dataManager()->getFarmStayLimit() > 0 ? "makeNow_friends_btnStay"
                          : dataManager()->getUserCoupon() > 0    ? "makeNow_friends_btnCoupon"
                                                                  : nullptr;
    if (!picture) return;
    Handler<ObjectFarmStayInfoPanel> request = &ObjectFarmStayInfoPanel::doCompleteNowButton;
    // An empty handler makes the grey button do nothing when tapped.
    if (ingredientsMissing_) request = {};
    Node* button = addButton(panel(), this,
                             {.name = picture,
                              .at = kMainButton,
                              .call = request,
                              .anchor = Anchor::kMiddle,
                              .tag = TutorialTag::kAction,
                              .grey = ingredientsMissing_},
                             kContentZ);
    if (!button) return;
    // The parent is kept so that the next call can discard the button together with it.
    requestMenu_ = button->getParent();
    bool building = record()->getState() == osBuilding;
    Label* price = addPriceText(button, {dataManager()->getCashInfo(building ? CashInfo::kFinishBuilding
                                                                             : CashInfo::kFinishProduction)});
    // The label is hidden rather than left out, because the tutorial arrow is attached to it.
    price->setVisible(false);  // a stay costs nothing
    addTutorialArrow(price);
}

void ObjectFarmStayInfoPanel::doCompleteNowButton()
{
    if (needsPin()) return uiManager()->openPasswordPad(object());
    if (gameManager()->isTutorial()) return;
    // Without a matched PIN an empty string is sent. With one, the typed number goes through
    // getScramblePass first, whereas the check in matchFarmStayPassword applies that function to
    // the stored password.
    FarmStayManager::shareInstance()->requestFarmStay(
        dataManager()->getFUID(), record()->getUid(), dataManager()->getTownUserName(),
        dataManager()->getLocaleItemName(record()->getObjID()), pinMatched_,
        pinMatched_ ? std::to_string(getScramblePass(typedPin())) : "");
    callIf(object(), &TillhavenObject::closeObjectFarmStayInfoPanel);
}

bool ObjectFarmStayInfoPanel::matchFarmStayPassword()
{
    const SecretFarmStayInfo* secret = callIf(object(), &TillhavenObject::getSecretFarmStayInfo);
    // A secret stay that no longer exists is treated like a wrong PIN. After a match the button is
    // redrawn, because needsPin now returns false and another picture applies.
    if (secret && getScramblePass(secret->getPassword()) == typedPin()) {
        pinMatched_ = true;
        initRequestFarmStayButton();
    } else {
        THAlertView::notify(localeText(Text::kWrongPin));
    }
    return pinMatched_;
}

void ObjectFarmStayInfoPanel::removeView() { leaveObject(&TillhavenObject::removeObjectFarmStayInfoPanel); }
