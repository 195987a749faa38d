/*
 * Adds the tutorial and the moving parts to the factory cycle. In the tutorial a short fixed span
 * replaces the record's clock, the product can't spoil, and a ready product moves the tutorial on.
 * Most parts come from one shared sheet and exist only during production.
 */
#include "town/buildings/THFactory.h"

#include "data/codes/AnimationKinds.h"
#include "data/codes/TutorialSteps.h"
#include "hud/farmstay/FarmStayCards.h"
#include "town/icons/FrameSheet.h"
#include "town/icons/StatusIcons.h"
#include "town/objects/ObjectRules.h"
#include "ui/kit/Kit.h"

namespace {

constexpr const char* kSharedParts = "FactoryAniSet";
constexpr int64_t kTutorialProduction = 2000;  // milliseconds

}  // namespace

void THFactory::initState()
{
    // Taken before the base call, which can lead straight to produce(). With the start still 0,
    // production would end at once.
    if (inTutorial()) tutorialStart_ = serverNow();
    Factory::initState();
}

void THFactory::produce(const Timing& time)
{
    if (!inTutorial())
        Factory::produce(time);
    else if (time.now - tutorialStart_ < kTutorialProduction)
        redrawAs(kProducing, osSeed);
    else
        setState(osComplete);
}

void THFactory::keepProduct(const Timing& time)
{
    // Factory::keepProduct() reads the expiry from the record, so clearing it here selects the
    // stage without expiry.
    if (inTutorial()) getMapObj()->setExpireTime(0);
    Factory::keepProduct(time);
    advanceTutorialAt(TutorialStep::kWaitForFactory);
}

void THFactory::showFinishedBuilding()
{
    // Old parts are removed in every state and loaded again only for osSeed.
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
    // A group brings its own frames; the other kinds take as many as the shared sheet counts for
    // the name.
    if (animationKind() == AnimationKind::kGroup) return Factory::partAnimation(name, index);
    FrameSheet sheet(kSharedParts);
    return sheet.atFrameRate(name, sheet.count(name));
}

void THFactory::showProduction()
{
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
    enum { kMachines = 1, kKitchen };
    // Other sound ids stay silent.
    if (getMapObj()->getSoundId() == kMachines) SoundUtil::playSound("effect_obj_factory");
    if (getMapObj()->getSoundId() == kKitchen) SoundUtil::playSound("effect_obj_restaurant");
}

void THFactory::playStartIcon() { placeIcon(playIcon<DoIcon>(), -29); }

void THFactory::playGatherIcon() { placeIcon(playIcon<GatherIcon>(), -13); }

void THFactory::afterWatering()
{
    // Set first, so the base's initState() resumes the timing as a production.
    setState(osSeed);
    Factory::afterWatering();
}
