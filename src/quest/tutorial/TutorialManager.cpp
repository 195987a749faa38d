#include "quest/tutorial/TutorialManager.h"

#include "game/flow/GameManager.h"

void TutorialManager::start()
{
    NOT_BUILT();
    gameManager()->setTutorialComplete();
}
