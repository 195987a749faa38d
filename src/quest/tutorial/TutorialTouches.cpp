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

// The tutorial has no say over the title screen, nor over alerts other than its own question: nothing else
// would lead on from them.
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
    if (isBehindWindow(*menu)) return false;
    int step = gameManager()->tutorialStep();
    bool refuses = (step >= kTakeIngredient && step <= kIngredientArrived) || step == kChooseItem;
    // The guide's button must answer at any step: it is the only way on after a failed request.
    if (refuses && item->getTag() != TutorialTag::kGuideAnswer && !isExempt(item)) return false;
    gameManager()->forceDropVillager();
    return true;
}

// The button that the step waits for. Returns whether it acts.
bool pressAwaited(MenuItem* item, int step)
{
    switch (step) {
        case kOpenInventoryToSell:  // these advance by what they do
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
        case kCloseInventory:  // it stays on the screen for a moment, and must not count twice
        case kCloseAfterSale:
            item->setTag(0);
            [[fallthrough]];
        case kSell:
            gameManager()->tutorialNextStep();
            return true;
        default:  // closing a panel that happens to be open is not what the step waits for
            if (item->getTag() != TutorialTag::kPanelButton) gameManager()->tutorialNextStep();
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
