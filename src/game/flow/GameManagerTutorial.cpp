/*
 * Passes calls on to the tutorial manager only while the tutorial really runs, which
 * runningTutorial decides anew at each call. Outside the tutorial the two step getters answer
 * kFinished, so callers can compare steps without asking first. finishTutorial skips that test and
 * sets up the town's first villagers.
 */
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "quest/tutorial/TutorialManager.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"

// The rest of the game uses the tutorial only through these functions.

TutorialManager* GameManager::runningTutorial() const
{
    // The manager's own flag isn't enough: a player at level 2 counts as finished even if the flag
    // is still set. The pointer is tested first because the manager may not exist. It stays owned
    // by tutorialManager_.
    bool runs = tutorialManager_ && tutorialManager_->getIsTutorial() && dataManager()->getMyLevel() <= 1;
    return runs ? tutorialManager_.get() : nullptr;
}

bool GameManager::isTutorial() const { return runningTutorial() != nullptr; }

int GameManager::tutorialStep() const
{
    return isTutorial() ? tutorialManager_->getStep() : TutorialStep::kFinished;
}

int GameManager::severSetStep() const
{
    return isTutorial() ? tutorialManager_->severSetStep() : TutorialStep::kFinished;
}

void GameManager::tutorialNextStep()
{
    // A step asked for behind the loading scene or the login is dropped here, not kept for later,
    // so the caller must ask again.
    bool loggingIn = callIf(Director::shared().getRunningScene(), &Node::getChildByTag, UITag::kLogin);
    if (uiManager()->hasLoadingScene() || loggingIn) return;
    callIf(runningTutorial(), &TutorialManager::nextStep);
}

void GameManager::tutorialStepPlus() { callIf(runningTutorial(), &TutorialManager::tutorialStepPlus); }
void GameManager::fieldStep(TillhavenObject* object)
{
    callIf(runningTutorial(), &TutorialManager::fieldStep, object);
}
void GameManager::tutorialCompleteReward()
{
    callIf(runningTutorial(), &TutorialManager::tutorialCompleteReward);
}
bool GameManager::tutorialStepManager()
{
    return callIf(runningTutorial(), &TutorialManager::tutorialStepManager);
}

bool GameManager::tutorialBeginStepManager()
{
    return callIf(runningTutorial(), &TutorialManager::tutorialBeginStepManager);
}

bool GameManager::tutorialMenuItemEnable(int tag)
{
    return callIf(runningTutorial(), &TutorialManager::tutorialMenuItemEnable, tag);
}

// Called when the server has confirmed the tutorial's last request.
void GameManager::finishTutorial()
{
    auto firstVillagers = make<Array>();
    for (const char* id : {VillagerManager::kGuide, "700003", "700004"}) firstVillagers->add(id);
    // The old villagers go before the new ones are shown. In the opposite order the three new ones
    // would be removed too.
    VillagerManager::shareInstance()->removeAllVillager();
    VillagerManager::shareInstance()->showVillagers(firstVillagers);
    uiManager()->updateVillagerOnOff();
    callIf(uiManager()->getTownScene(), &TownScene::refreshMarketMenu);
    sendVillagerOnOff();
}
