#include "quest/tutorial/TutorialTouches.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/TutorialSteps.h"
#include "game/flow/GameManager.h"
#include "game/timers/HeartBeat.h"
#include "quest/tutorial/TutorialArrow.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/screens/TouchGate.h"
#include "ui/screens/UIManager.h"

using namespace TutorialStep;

namespace {

// The tutorial doesn't restrict the title screen, nor any alert except its own question. The player could not
// get past them otherwise.
bool isExempt(MenuItem* item)
{
    for (Node* above = item->getParent(); above; above = above->getParent()) {
        if (as<THAlertView>(above)) return !tutorialAt(kConfirmUpgrade) || above->getTag() == kNoTag;
        if (above->getTag() == UITag::kLogin) return true;
    }
    return false;
}

bool menuMayBegin(Menu* menu, MenuItem* item)
{
    if (isBehindWindow(*menu) || isUnseen(*menu)) return false;
    int step = gameManager()->tutorialStep();
    bool refuses = (step >= kTakeIngredient && step <= kIngredientArrived) || step == kChooseItem;
    // The guide's button must work at every step, as it is the only way to continue after a failed request.
    if (refuses && item->getTag() != TutorialTag::kGuideAnswer && !isExempt(item)) return false;
    gameManager()->forceDropVillager();
    return true;
}

// Handles a tap on the button that the step waits for. Returns whether the button acts.
bool pressAwaited(MenuItem* item, int step)
{
    switch (step) {
        case kOpenInventoryToSell:  // the button's action advances these steps
        case kOpenShop:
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
        case kCloseInventory:  // the button stays visible for a moment, and a second tap must not count
        case kCloseAfterSale:
            item->setTag(0);
            [[fallthrough]];
        case kSell:
            gameManager()->tutorialNextStep();
            return true;
        default:  // the step doesn't wait for the player to close an open panel
            if (item->getTag() != TutorialTag::kPanelButton) gameManager()->tutorialNextStep();
            return true;
    }
}

// Whether the button may be used at this step without completing it.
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
    if (isExempt(item)) return true;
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
