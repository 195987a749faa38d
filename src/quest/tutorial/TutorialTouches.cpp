#include "quest/tutorial/TutorialTouches.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/TutorialSteps.h"
#include "game/flow/GameManager.h"
#include "game/timers/HeartBeat.h"
#include "quest/tutorial/TutorialArrow.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

using namespace TutorialStep;

namespace {

bool menuMayBegin(Menu*, MenuItem* item)
{
    int step = gameManager()->tutorialStep();
    bool refuses = (step >= kTakeIngredient && step <= kIngredientArrived) || step == kChooseItem;
    // The guide's button must answer at any step: it is the only way on after a failed request.
    if (refuses && item->getTag() != TutorialTag::kGuideAnswer) return false;
    gameManager()->forceDropVillager();
    return true;
}

// The button that the step waits for. Returns whether it acts.
bool pressAwaited(MenuItem* item, int step)
{
    switch (step) {
        case kOpenInventoryToSell:  // these advance by what they do
        case kPlaceObject:
        case kTakeReward:
            return true;
        case kChooseItem:
            return false;
        case kOpenInventory:
            click();
            gameManager()->tutorialNextStep();
            uiManager()->setMenuMode(MenuMode::kStorage);
            uiManager()->showToolBoxMode(false);
            uiManager()->openMarketView(InventoryTab::kGoods);
            return false;
        case kCloseInventory:  // it stays on the screen for a moment, and must not count twice
        case kCloseAfterSale:
        case kOpenShop:
            item->setTag(0);
            [[fallthrough]];
        default:
            gameManager()->tutorialNextStep();
            return true;
    }
}

// Buttons that work at a step without ending it.
bool isHarmless(int tag, int step)
{
    if (step == kChooseObjectTab) return tag == TutorialTag::kObjectTab;
    if (step == kPlaceObject) return tag == TutorialTag::kMenuTurn;
    return step == kConfirmHouseSize && (tag == TutorialTag::kMenuTurn || tag == TutorialTag::kHouseConfirm);
}

bool menuItemActs(Menu*, MenuItem* item)
{
    if (!gameManager()->isTutorial()) {
        HeartBeat::shareManager()->stopTouchTimer();
        return true;
    }
    int tag = item->getTag();
    if (tag == TutorialTag::kGuideAnswer) {
        item->setTag(0);
        return true;
    }
    bool allowed = gameManager()->tutorialMenuItemEnable(tag);
    return allowed ? pressAwaited(item, gameManager()->tutorialStep())
                   : isHarmless(tag, gameManager()->tutorialStep());
}

void touchBegins(Touch*)
{
    if (tutorialAt(kReadAboutEcoGain)) uiManager()->closeEcoTooltip();
    if (gameManager()->tutorialBeginStepManager()) gameManager()->tutorialNextStep();
}

void touchEnds(Touch*)
{
    if (!gameManager()->isTutorial()) gameManager()->menuInfoSelected();
}

void touchHasEnded(Touch*)
{
    if (gameManager()->tutorialStepManager()) gameManager()->tutorialNextStep();
}

}  // namespace

void installTouchHooks()
{
    Menu::hooks() = {menuMayBegin, menuItemActs};
    Slider::mayMove() = [](Slider*) { return !tutorialAt(kSell); };
    TouchDispatcher::shared().hooks = {touchBegins, touchEnds, touchHasEnded};
}
