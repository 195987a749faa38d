/*
 * Lowers the friend's heart count and refreshes the couple town when the reply parses; the request
 * leaves the queue either way.
 */
#include "net/GetHeartReceiver.h"

#include "data/DataManager.h"
#include "town/TownScene.h"
#include "ui/Tell.h"
#include "ui/UIManager.h"

void GetHeartReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        DataManager::shareInstance()->decreaseHeartCount(friendId_);
        tell(UIManager::shareInstance()->getTownScene(), &TownScene::refreshCoupleTown);
    }
    removeFromQueue();
}
