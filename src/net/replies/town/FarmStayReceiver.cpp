#include "net/replies/town/FarmStayReceiver.h"

#include "data/codes/AuthTypes.h"
#include "data/codes/TownCodes.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "net/replies/Reply.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

namespace {

void spendCoupon()
{
    auto* store = dataManager();
    store->setUserCoupon(format("%d", store->getUserCoupon() - 1));
}

void refreshBadges()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    screens->setFarmStayBadge(store->getFarmStayLimit());
    screens->setFarmStayCouponBadge(store->getUserCoupon());
}

}  // namespace

void FarmStayReceiver::setResult(const Dictionary* reply)
{
    auto* store = dataManager();
    auto* screens = uiManager();
    bool requested = getAct() == "requestFarmstay";
    if (!parseResult(reply)) {
        if (requested && data()) requestFailed();
        // The owner's answer has faded the card out, but the guest is still waiting.
        if (!requested) screens->updateFarmStayPanel(objectUid_);
    } else if (requested) {
        if (data()->boolean("able"))
            applyRequested();
        else
            placeTaken();
    } else if (getAct() == "secretFarmstay") {
        applySecret();
    } else if (Ref<FarmStayInfo> stay = store->findFarmStayWithObjUid(objectUid_)) {
        if (getAct() == "acceptFarmstay")
            stay->setStatus(StayStatus::kAccepted);
        else
            store->removeFarmStayWithUId(objectUid_);
        screens->updateFarmStayPanel(stay->getObjUid());
    }
    BaseReceiver::setResult(reply);
}

void FarmStayReceiver::applyRequested()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    if (auto* stay = data()->dictionary("farmstay")) store->addFarmStay(stay);
    if (data()->get<String>("farmstayLimit")) store->setFarmStayLimit(data()->integer("farmstayLimit"));
    if (data()->integer("usecoupontype") == 1) spendCoupon();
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
    store->setFriendFarmStayCount(std::max(0, store->getFriendFarmStayCount() - 1));
    store->setFarmStayMark(friendId_);
    if (!store->isMyCoupleTown(friendId_)) return screens->removeFarmStayRequestPanels();

    int left = std::max(0, store->getCoupleFarmStayCnt() - 1);
    store->setCoupleFarmStayCnt(left);
    if (left == 0) {
        screens->removeFarmStayRequestPanels();
    } else {
        if (store->getFarmStayLimit() < 1) screens->removeFarmStayRequestPanels();
        if (store->getUserCoupon() > 0) screens->updateFarmStayPanel();
    }
    callIf(screens->getTownScene(), &TownScene::refreshCoupleTown);
}

// Somebody else was quicker.
void FarmStayReceiver::placeTaken()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    auto* game = gameManager();
    if (auto* stay = data()->dictionary("farmstay")) {
        store->addFarmStay(stay);
        screens->updateFarmStayPanel(objectUid_);
        game->showFarmstayError();
    } else if (auto* secret = data()->array("farmstaySecretList")) {
        store->setSecretFarmStayList(secret);
        screens->setSecretFarmStay(objectUid_);
        screens->updateFarmStayPanel(objectUid_);
        game->showSecretFarmstayError();
    }
}

void FarmStayReceiver::requestFailed()
{
    auto* store = dataManager();
    if (auto* stay = data()->dictionary("farmstay")) {
        store->addFarmStay(stay);
        uiManager()->updateFarmStayPanel(objectUid_);
        gameManager()->showFarmstayError();
    }
    if (!data()->get<String>("usecoupontype")) return;
    int spent = data()->integer("usecoupontype");
    if (spent == 0) store->setFarmStayLimit(store->getFarmStayLimit() - 1);
    if (spent == 1) spendCoupon();
    refreshBadges();
}

void FarmStayReceiver::applySecret()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    if (data()->get<String>("farmstaySecretLimit")) {
        store->setFarmStaySecretLimit(data()->integer("farmstaySecretLimit"));
    }
    if (auto* stays = data()->array("farmstaySecretList")) store->setSecretFarmStayList(stays);
    screens->setSecretFarmStay(objectUid_);
    screens->closePasswordPad(false, true);
    screens->updateFarmStayPanel(objectUid_);
}
