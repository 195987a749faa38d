/*
 * Decides what a factory shows and does from production to harvest, depending on a guest's stay.
 * The timing hooks set the stage, showWaitingBubble picks a card or the bubble, and touches lead
 * to a profile, a card or the info panel. Factory handles the stays and passes the rest to
 * FarmStayObject. THFactory adds the short production of the tutorial, its own sounds and the
 * moving parts. An expiry of 0 or less means that the product doesn't spoil, and both classes rely
 * on this.
 */
#include "town/objects/Factories.h"

#include "data/codes/AnimationKinds.h"
#include "data/codes/TutorialSteps.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/store/SocialManager.h"
#include "hud/farmstay/FarmStayCards.h"
#include "town/icons/FrameSheet.h"
#include "town/icons/StatusIcons.h"
#include "town/objects/ObjectRules.h"
#include "ui/kit/Kit.h"

namespace {

constexpr const char* kSharedParts = "FactoryAniSet";
constexpr int64_t kTutorialProduction = 2000;  // milliseconds

void openProfile(const FarmStayInfo* stay) { socialManager()->getFriendMiniProfile(stay->getFUid()); }

}  // namespace

bool Factory::hasStay(FARMSTAY_STATUS status) const
{
    return getFarmStayInfo() && getFarmStayInfo()->getStatus() == status;
}

void Factory::endProduction(const Timing& time)
{
    // Without an expiry the product goes straight to its lasting stage, which THFactory replaces
    // with its own.
    if (time.expiry <= 0) return showReady(stageWithoutExpiry());
    if (!isVisiting()) closeFarmStayStatusPanel();
    FarmStayObject::endProduction(time);
}

void Factory::keepProduct(const Timing& time)
{
    // An accepted stay clears the expiry, so the test below takes the branch that doesn't spoil.
    // In a friend's town the record is left as it is.
    if (hasStay(StayStatus::kAccepted) && !inMode({MenuMode::kFriendTown})) getMapObj()->setExpireTime(0);
    if (getMapObj()->getExpireTime() <= 0)
        showReady(stageWithoutExpiry());
    else
        FarmStayObject::keepProduct(time);
}

void Factory::showWaitingBubble()
{
    if (state() != osComplete) return initObjectStatePanel(true);
    closeFarmStayStatusPanel();
    // Without an accepted stay the ordinary bubble returns. With one, another player's town shows
    // the status card, and the player's own town shows the complete card, which isn't built again
    // if it is already there.
    if (!hasStay(StayStatus::kAccepted)) {
        closeFarmStayCompletePanel();
        initObjectStatePanel(true);
    } else if (!dataManager()->isMyTown()) {
        showFarmStayStatusPanel();
    } else if (!completeCard_) {
        showFarmStayCompletePanel();
    }
}

void Factory::viewObjectPanel(bool show)
{
    // While the complete card stands in for the bubble, the base mustn't show its panel as well.
    // Hiding is always passed on.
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
    // Touches are ignored while a card is hidden.
    if (std::ranges::any_of(cards(), [](Node* card) { return card && !card->isVisible(); })) return;
    if (const FarmStayInfo* stay = getFarmStayInfo()) {
        const std::string& guest = stay->getFUid();
        // The player's own stay opens no profile, and showCouplePanel isn't even asked then.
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

// Kept apart from showProduction so that THFactory can change the sound and still open the same
// panel.
void Factory::openStayOrInfo()
{
    if (hasStay(StayStatus::kAccepted) && uiManager()->getShowFSPanel())
        openProfile(getFarmStayInfo());
    else
        showObjectInfoPanel();
}

bool Factory::takeProduct(bool inBulk)
{
    // If the base can't take the product, the guest's card must stay.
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
    forgetFarmStays();
    FarmStayObject::harvest();
}

// ---------------------------------------------------------------- THFactory

void THFactory::initState()
{
    // produce measures from this moment. Left at 0, the tutorial's production would count as over
    // at the first call.
    if (inTutorial()) tutorialStart_ = serverNow();
    Factory::initState();
}

void THFactory::produce(const Timing& time)
{
    // In the tutorial the real times are ignored. With a start at 10000, the factory still
    // produces at 11500 and is complete from 12000 on.
    if (!inTutorial())
        Factory::produce(time);
    else if (time.now - tutorialStart_ < kTutorialProduction)
        redrawAs(kProducing, osSeed);
    else
        setState(osComplete);
}

void THFactory::keepProduct(const Timing& time)
{
    // Cleared before the call below, which then treats the product as one that doesn't spoil.
    if (inTutorial()) getMapObj()->setExpireTime(0);
    Factory::keepProduct(time);
    advanceTutorialAt(TutorialStep::kWaitForFactory);
}

void THFactory::showFinishedBuilding()
{
    // The old parts go before the body is built again, and new ones are made only in the state
    // osSeed.
    releaseAnimation();
    initObjectBodyView();
    if (state() == osSeed) initAnimation();
}

void THFactory::reloadAnimation()
{
    if (AnimationKind::hasFactoryParts(animationKind()))
        loadParts(kSharedParts, false);
    else
        TillhavenObject::reloadAnimation();
}

Ref<Animation> THFactory::partAnimation(const std::string& name, int index) const
{
    // Only a group tells its parts apart by index. For the other kinds the name alone selects the
    // frames in the shared sheet, and all frames found under it are played.
    if (animationKind() == AnimationKind::kGroup) return Factory::partAnimation(name, index);
    FrameSheet sheet(kSharedParts);
    return sheet.atFrameRate(name, sheet.count(name));
}

void THFactory::showProduction()
{
    // In the tutorial a tap neither plays a sound nor opens a panel.
    if (inTutorial()) return;
    if (type() == otThemePark)
        SoundUtil::playSound("effect_Tmpark");
    else
        playWorkSound();
    openStayOrInfo();
}

void THFactory::showMissingIngredients()
{
    if (gameManager()->tutorialStep() == TutorialStep::kCollectFactory) return;
    playWorkSound();
    showRequireStuffPanel();
}

void THFactory::playWorkSound() const
{
    // An object with any other sound id stays silent.
    enum { kMachines = 1, kKitchen };
    if (getMapObj()->getSoundId() == kMachines) SoundUtil::playSound("effect_obj_factory");
    if (getMapObj()->getSoundId() == kKitchen) SoundUtil::playSound("effect_obj_restaurant");
}

void THFactory::playStartIcon() { placeIcon(playIcon<DoIcon>(), -29); }
void THFactory::playGatherIcon() { placeIcon(playIcon<GatherIcon>(), -13); }

void THFactory::afterWatering()
{
    setState(osSeed);
    Factory::afterWatering();
}
