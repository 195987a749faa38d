/*
 * Lowers the friend's heart count in the store after a successful reply, then refreshes the town
 * scene. Failed replies leave the queue, too.
 */
#include "net/replies/town/GetHeartReceiver.h"

#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

void GetHeartReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        dataManager()->decreaseHeartCount(friendId_);
        callIf(uiManager()->getTownScene(), &TownScene::refreshCoupleTown);
    }
    removeFromQueue();
}
