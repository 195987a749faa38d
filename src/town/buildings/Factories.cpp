/*
 * Ties a guest's stay to the production cycle. The timing steps first ask whether the product
 * keeps for good and otherwise fall back to FarmStayObject. The stay record and the three card
 * pointers are the shared state from which bubble, visibility and taps are decided. In a friend's
 * town taps take their own path, because the base returns early for visitors.
 */
#include "town/buildings/Factories.h"

#include "data/records/social/FarmStayInfo.h"
#include "data/store/SocialManager.h"
#include "hud/farmstay/FarmStayCards.h"
#include "town/objects/ObjectRules.h"
#include "ui/kit/Kit.h"

namespace {

void openProfile(const FarmStayInfo* stay) { socialManager()->getFriendMiniProfile(stay->getFUid()); }

}  // namespace

bool Factory::hasStay(FARMSTAY_STATUS status) const
{
    return getFarmStayInfo() && getFarmStayInfo()->getStatus() == status;
}

// While a guest stays, the product doesn't spoil, even if the loaded record has an expiry time.
bool Factory::keepsForGood()
{
    // The expiry is cleared in the record itself, so later pulses find it cleared too. In a
    // friend's town the record stays as loaded, and an expiry above 0 gives false.
    if (hasStay(StayStatus::kAccepted) && !inMode({MenuMode::kFriendTown})) getMapObj()->setExpireTime(0);
    return getMapObj()->getExpireTime() <= 0;
}

void Factory::endProduction(const Timing& time)
{
    if (keepsForGood()) return showReady(stageWithoutExpiry());
    if (!uiManager()->isVisiting()) closeFarmStayStatusPanel();
    FarmStayObject::endProduction(time);
}

void Factory::keepProduct(const Timing& time)
{
    // The test asks the record and not time.expiry, which the caller read before the expiry could
    // be cleared here.
    if (keepsForGood())
        showReady(stageWithoutExpiry());
    else
        FarmStayObject::keepProduct(time);
}

void Factory::showWaitingBubble()
{
    if (state() != osComplete) return initObjectStatePanel(true);
    closeFarmStayStatusPanel();
    if (!hasStay(StayStatus::kAccepted)) {
        closeFarmStayCompletePanel();
        initObjectStatePanel(true);
    } else if (!dataManager()->isMyTown()) {
        showFarmStayStatusPanel();
    } else if (!completeCard_) {
        // Reached only without a complete card, so drawing the state again keeps the one already
        // there.
        showFarmStayCompletePanel();
    }
}

void Factory::viewObjectPanel(bool show)
{
    // Hiding goes to the base in every case. Showing skips it when the complete card stands in for
    // the bubble of a waiting building.
    if (!show || !isWaiting() || !completeCard_) FarmStayObject::viewObjectPanel(show);
    for (Node* card : cards()) {
        if (card) card->setVisible(show);
    }
}

std::array<Node*, 3> Factory::cards() const { return {completeCard_, requestCard_, statusCard_}; }

void Factory::touchAction()
{
    if (inMode({MenuMode::kFriendTown}))
        touchInFriendsTown();
    else
        FarmStayObject::touchAction();
}

void Factory::touchInFriendsTown()
{
    // A card that exists but is hidden blocks the tap.
    if (std::ranges::any_of(cards(), [](Node* card) { return card && !card->isVisible(); })) return;
    if (const FarmStayInfo* stay = getFarmStayInfo()) {
        const std::string& guest = stay->getFUid();
        if (guest != dataManager()->getUserID() && dataManager()->showCouplePanel(guest)) openProfile(stay);
    } else if (requestCard_) {
        showObjectFarmStayInfoPanel();
    }
}

void Factory::tapProducing()
{
    if (statusCard_ && hasStay(StayStatus::kRequested)) {
        click();
        statusCard_->showFarmStayAcceptPanel();
    } else {
        showProduction();
    }
}

void Factory::showProduction()
{
    SoundShed();
    openStayOrInfo();
}

void Factory::openStayOrInfo()
{
    if (hasStay(StayStatus::kAccepted) && uiManager()->getShowFSPanel())
        openProfile(getFarmStayInfo());
    else
        showObjectInfoPanel();
}

bool Factory::takeProduct(bool inBulk)
{
    // The card closes only after the harvest was accepted. On failure it stays with the ready
    // product.
    if (!FarmStayObject::takeProduct(inBulk)) return false;
    removeFarmStayCompletePanel();
    return true;
}

void Factory::afterWatering()
{
    FarmStayObject::afterWatering();
    if (uiManager()->getShowFSPanel()) updateFarmStayPanel();
}

void Factory::harvest()
{
    // The stay ends with the product, before the base redraws the building as idle.
    forgetFarmStays();
    FarmStayObject::harvest();
}
