/*
 * Holds the data of a stay and creates, shows and ends the cards and the window for it.
 * updateFarmStayPanel() clears the status and request cards, then picks a card by town, building
 * state and stay status. A new card is handed to UIManager while the building keeps its own Ref,
 * and other code takes a null Ref to mean that there is no such card. Setting the stay data
 * changes no card, so an update has to follow before the change can be seen.
 */
#include "town/buildings/FarmStayObject.h"

#include "data/codes/ObjectTypes.h"
#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/records/social/SecretFarmStayInfo.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/FarmStayManager.h"
#include "hud/farmstay/FarmStayCards.h"
#include "hud/farmstay/ObjectFarmStayInfoPanel.h"
#include "hud/panels/ObjectInfoPanel.h"
#include "ui/screens/UIManager.h"

namespace {

// Card must derive from Node and offer initWithTHObj(). It is bound to its building before
// UIManager receives it, so it is never added without its data.
template <class Card>
Ref<Card> showCard(TillhavenObject* factory)
{
    auto card = make<Card>();
    card->initWithTHObj(factory);
    uiManager()->addStatePanel(card);
    return card;
}

// A card that is hidden counts as not up, although its Ref is still set.
bool isUp(const Node* card) { return card && card->isVisible(); }

}  // namespace

FarmStayObject::FarmStayObject(MapObj* record) : ProductionBuilding(record) {}

// The cards and the window were given a pointer to this building, so they are dropped along with
// it.
FarmStayObject::~FarmStayObject()
{
    drop(statusCard_);
    drop(requestCard_);
    drop(completeCard_);
    drop(farmStayInfoPanel_);
}

void FarmStayObject::setFarmStayInfo(FarmStayInfo* stay) { farmStayInfo_ = stay; }
void FarmStayObject::setSecretFarmStayInfo(SecretFarmStayInfo* stay) { secretFarmStayInfo_ = stay; }

bool FarmStayObject::ccTouchBegan(Touch* touch)
{
    // A visible card makes the building claim the touch without asking the base. Hidden cards
    // leave the decision to ProductionBuilding.
    bool cardInTheWay = isUp(completeCard_) || isUp(requestCard_) || isUp(statusCard_);
    return cardInTheWay || ProductionBuilding::ccTouchBegan(touch);
}

// ---------------------------------------------------------------- Cards

void FarmStayObject::updateFarmStayPanel()
{
    // The status card goes at once, while the request card plays its closing animation. The
    // complete card isn't touched here; showFarmStayCompletePanel() replaces it when needed.
    closeFarmStayStatusPanel();
    removeFarmStayRequestPanel();
    if (uiManager()->getMenuMode() == MenuMode::kFriendTown)
        chooseVisitorsCard();
    else if (uiManager()->getMenuMode() != MenuMode::kNeighbourTown)
        chooseOwnersCard();
}

void FarmStayObject::chooseVisitorsCard()
{
    // Without a stay, a visitor may get the request card, but only while the building produces.
    // With a stay, the status card also appears on a finished product, provided that
    // showCouplePanel() agrees for that guest.
    if (!farmStayInfo_) {
        if (state() == osSeed && FarmStayManager::shareInstance()->canAskToStay(dataManager()->getFUID()))
            showFarmStayRequestPanel();
    } else if ((state() == osSeed || state() == osComplete) &&
               dataManager()->showCouplePanel(farmStayInfo_->getFUid())) {
        showFarmStayStatusPanel();
    }
}

void FarmStayObject::chooseOwnersCard()
{
    FARMSTAY_STATUS status = callIf(farmStayInfo_.get(), &FarmStayInfo::getStatus);
    // With getShowFSPanel() off, only a request at a producing building gets a card. With it on,
    // osSeed gives the status card whatever the status is, while osComplete with kRequested gives
    // none.
    if (!uiManager()->getShowFSPanel()) {
        if (state() == osSeed && status == StayStatus::kRequested) showFarmStayStatusPanel();
    } else if (state() != osComplete) {
        showFarmStayStatusPanel();
    } else if (status == StayStatus::kAccepted) {
        showFarmStayCompletePanel();
    }
}

void FarmStayObject::showFarmStayStatusPanel()
{
    // The old card is dropped first, so the building never holds two of this kind.
    closeFarmStayStatusPanel();
    statusCard_ = showCard<FarmStayStatusPanel>(this);
}

void FarmStayObject::showFarmStayRequestPanel()
{
    closeFarmStayRequestPanel();
    requestCard_ = showCard<FarmStayRequestPanel>(this);
}

void FarmStayObject::showFarmStayCompletePanel()
{
    closeFarmStayCompletePanel();
    completeCard_ = showCard<FarmStayCompletePanel>(this);
}

// The four remove functions only ask a card to close and leave the Ref as it is. Code that needs
// the Ref gone at once has to call the matching close function.
void FarmStayObject::removeFarmStayStatusPanel()
{
    callIf(statusCard_.get(), &FarmStayStatusPanel::closeAnimation);
}
void FarmStayObject::removeFarmStayRequestPanel()
{
    callIf(requestCard_.get(), &FarmStayRequestPanel::closeAnimation);
}
void FarmStayObject::removeFarmStayCompletePanel()
{
    callIf(completeCard_.get(), &FarmStayCompletePanel::closeAnimation);
}
void FarmStayObject::removeFarmStayAcceptPanel()
{
    // The accept panel belongs to the status card, so it is closed through that card.
    callIf(statusCard_.get(), &FarmStayStatusPanel::closeFarmStayAcceptPanel);
}

void FarmStayObject::closeFarmStayStatusPanel() { drop(statusCard_); }
void FarmStayObject::closeFarmStayRequestPanel() { drop(requestCard_); }
void FarmStayObject::closeFarmStayCompletePanel() { drop(completeCard_); }

// These two make an existing card visible again and create nothing.
void FarmStayObject::doShowFarmStayStatusPanel() { callIf(statusCard_.get(), &Node::setVisible, true); }
void FarmStayObject::doShowFarmStayRequestPanel() { callIf(requestCard_.get(), &Node::setVisible, true); }

// ---------------------------------------------------------------- Windows

void FarmStayObject::showObjectFarmStayInfoPanel()
{
    // Each call builds a new window, so a previous one has to go first.
    drop(farmStayInfoPanel_);
    SoundUtil::playSound("UI_notice_choose");
    farmStayInfoPanel_ = make<ObjectFarmStayInfoPanel>();
    farmStayInfoPanel_->doInitial(this);
    farmStayInfoPanel_->show();
}

void FarmStayObject::closeObjectFarmStayInfoPanel()
{
    // The window closes itself and the Ref stays. removeObjectFarmStayInfoPanel() is the step that
    // drops it. Both also close the password pad for this building.
    callIf(farmStayInfoPanel_.get(), &ObjectWindow::doClose);
    uiManager()->closePasswordPad(this);
}

void FarmStayObject::removeObjectFarmStayInfoPanel()
{
    drop(farmStayInfoPanel_);
    uiManager()->closePasswordPad(this);
    hideBodyWhenFlat();
}

void FarmStayObject::updateSecretFarmStay()
{
    callIf(getObjectInfoPanel(), &ObjectInfoPanel::updateSecretFarmStay);
}

bool FarmStayObject::matchFarmStayPassword()
{
    return callIf(farmStayInfoPanel_.get(), &ObjectFarmStayInfoPanel::matchFarmStayPassword);
}

void FarmStayObject::forgetFarmStays()
{
    int64_t uid = getMapObj()->getUid();
    // The getters decide whether DataManager has an entry to remove, so the local data is cleared
    // only afterwards.
    if (getFarmStayInfo()) dataManager()->removeFarmStayWithUId(uid);
    if (getSecretFarmStayInfo()) dataManager()->removeSecretFarmStayWithUId(uid);
    setFarmStayInfo(nullptr);
    setSecretFarmStayInfo(nullptr);
}
