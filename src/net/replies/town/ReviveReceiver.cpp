/*
 * Shows a friend's withered crop as complete once the server has answered. This happens whoever
 * revived it, but only the first helper gets the heart and a photo with the player's own data. If
 * another friend was quicker, the photo comes from the stored revival and a message tells the
 * player.
 */
#include "net/replies/town/ReviveReceiver.h"

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"

void ReviveReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply) && crop_) {
        auto* store = dataManager();
        bool first = data()->boolean("reviveSuccess");  // else another friend was quicker
        // Stored first, because the photo of a quicker friend is looked up in the store below.
        if (auto* revive = data()->dictionary("reviveInfo")) store->addRevive(revive);
        crop_->removeRevivalPicket();
        Ref<MapObj> record = crop_->getMapObj();
        if (first)
            crop_->showRevivalPhoto(store->getMyLevel(), store->getUserPic(), store->getUserID());
        else
            crop_->showRevivalPhoto(store->getReviveData(record->getUid()));
        // State and expiry time change before the store and the view are updated, so that both get
        // the completed crop.
        record->setState(osComplete);
        record->setExpireTime(0);
        store->updateTHObject(record);
        crop_->initStateView();
        if (first) {
            auto* screens = uiManager();
            store->updateBuddyRevivalCount();
            screens->showTakeHeartObjectIcon(crop_, 1);
            reply::pay("H", 1);
            if (store->getReviveCount() < 1) screens->updateReviveHelp();
        } else {
            reply::alert(store->getLocaleString("2080"));
        }
    }
    BaseReceiver::setResult(reply);
}
