/*
 * Starting the tutorial also reports it to GameManager as complete.
 */
#include "quest/TutorialManager.h"

#include "game/GameManager.h"

void TutorialManager::start()
{
    NOT_BUILT();
    GameManager::sharedManager()->setTutorialComplete();
}
