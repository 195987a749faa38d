/*
 * Handles both sides of a farm stay: the guest's request, including secret places and coupons, and
 * the owner's answer. applySuccess ignores a reply when isSameTown is false, then branches by act;
 * a request can still find the place taken, although the reply itself succeeded. Limits, coupons
 * and stays change in the store first, and badges and panels are redrawn from it. handleFailure
 * updates the same state from the data of a refusal, but leaves the error to the common handling.
 */
#include "net/replies/town/FarmStayReceiver.h"

#include "data/codes/AuthTypes.h"
#include "data/codes/TownCodes.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "net/replies/Reply.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

namespace {

enum { kFreeStay = 0, kCoupon = 1 };  // "usecoupontype"

// Stops at zero: 3 gives 2, while 1 and 0 both give 0.
int oneFewer(int count) { return std::max(count, 1) - 1; }

void spendCoupon()
{
    auto* store = dataManager();
    // The store takes the number of coupons as text, so the difference is formatted.
    store->setUserCoupon(formatText("%d", boundedDifference(store->getUserCoupon(), 1)));
}

void refreshBadges()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    screens->setFarmStayBadge(store->getFarmStayLimit());
    screens->setFarmStayCouponBadge(store->getUserCoupon());
}

}  // namespace

void FarmStayReceiver::applySuccess()
{
    if (!isSameTown()) return;
    // "able" decides between a granted request and a place that someone else has.
    if (getAct() == "requestFarmstay") return data()->boolean("able") ? applyRequested() : applyPlaceTaken();
    if (getAct() == "secretFarmstay") return applySecret();
    Ref<FarmStayInfo> stay = dataManager()->findFarmStayWithObjUid(objectUid_);
    if (!stay) return;
    if (getAct() == "acceptFarmstay")
        stay->setStatus(StayStatus::kAccepted);
    else
        dataManager()->removeFarmStayWithUId(objectUid_);
    uiManager()->updateFarmStayPanel(objectUid_);
}

bool FarmStayReceiver::handleFailure()
{
    if (!isSameTown()) return false;
    if (getAct() == "requestFarmstay") {
        // A refusal can only be applied if the reply brought data.
        if (data()) applyRefusal();
    } else {
        // The owner's answer failed, so the guest's card is shown again.
        uiManager()->updateFarmStayPanel(objectUid_);
    }
    return false;
}

void FarmStayReceiver::applyRequested()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    if (auto* stay = data()->dictionary("farmstay")) store->addFarmStay(stay);
    if (data()->get<String>("farmstayLimit")) store->setFarmStayLimit(data()->integer("farmstayLimit"));
    if (data()->integer("usecoupontype") == kCoupon) spendCoupon();
    // Must follow the new limit and the spent coupon, because the badges read both from the store.
    refreshBadges();
    screens->updateFarmStayPanel(objectUid_);
    countStay();
    if (auto* object = screens->findTHObject(objectUid_)) screens->showTakeHeartObjectIcon(object, 1);
    store->plusUserHeart(1);
    if (store->getAuthType() == AuthType::kFacebook && data()->get<String>("fidpid")) {
        gameManager()->sendFarmStayKakaoMsg(data()->text("fidpid"), farmInfo_, farmName_);
    }
}

void FarmStayReceiver::countStay()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    store->setFriendFarmStayCount(oneFewer(store->getFriendFarmStayCount()));
    store->setFarmStayMark(friendId_);
    // For a friend who isn't the couple partner one stay is enough, so the request panels go away
    // at once.
    if (!store->isMyCoupleTown(friendId_)) return screens->removeFarmStayRequestPanels();

    int left = oneFewer(store->getCoupleFarmStayCnt());
    store->setCoupleFarmStayCnt(left);
    // A partner can be visited again while stays are left: 2 become 1 and the panels may remain, 1
    // becomes 0 and they are removed.
    if (left == 0) {
        screens->removeFarmStayRequestPanels();
    } else {
        if (store->getFarmStayLimit() < 1) screens->removeFarmStayRequestPanels();
        // Coupons can still pay for a stay after the limit is used up, so the panels are updated
        // when there are some.
        if (store->getUserCoupon() > 0) screens->updateFarmStayPanel();
    }
    callIf(screens->getTownScene(), &TownScene::refreshCoupleTown);
}

// Another guest has taken the place first.
void FarmStayReceiver::applyPlaceTaken()
{
    // A reply that names the other guest is finished here. Otherwise the list of secret stays
    // explains why the place is taken.
    if (showOtherGuest()) return;
    auto* secret = data()->array("farmstaySecretList");
    if (!secret) return;
    dataManager()->setSecretFarmStayList(secret);
    uiManager()->setSecretFarmStay(objectUid_);
    uiManager()->updateFarmStayPanel(objectUid_);
    gameManager()->showSecretFarmstayError();
}

bool FarmStayReceiver::showOtherGuest()
{
    // The result tells the caller whether the reply contained a stay, and so whether the error has
    // been shown.
    auto* stay = data()->dictionary("farmstay");
    if (!stay) return false;
    dataManager()->addFarmStay(stay);
    uiManager()->updateFarmStayPanel(objectUid_);
    gameManager()->showFarmstayError();
    return true;
}

void FarmStayReceiver::applyRefusal()
{
    showOtherGuest();
    // The key is tested first because 0 is a real value here, a free stay; a missing key must not
    // use one up.
    if (!data()->get<String>("usecoupontype")) return;
    const int paidWith = data()->integer("usecoupontype");
    // The refused request still costs what it was paid with: one from the limit, or one coupon.
    if (paidWith == kFreeStay)
        dataManager()->setFarmStayLimit(boundedDifference(dataManager()->getFarmStayLimit(), 1));
    if (paidWith == kCoupon) spendCoupon();
    refreshBadges();
}

void FarmStayReceiver::applySecret()
{
    auto* screens = uiManager();
    // The secret stays are stored before the object is marked and its panel redrawn.
    reply::storeSecretFarmStays(data());
    screens->setSecretFarmStay(objectUid_);
    screens->closePasswordPad(false, true);
    screens->updateFarmStayPanel(objectUid_);
}
