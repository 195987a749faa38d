/*
 * Completes the revival of a crop: its picket gives way to a photo, and its record becomes ripe
 * with no expire time. If the player was first, the photo is his own and he is rewarded; if not,
 * it comes from the stored revive data and an alert tells him. The base receiver finishes the
 * request in any case.
 */
#include "net/ReviveReceiver.h"

#include "data/DataManager.h"
#include "data/MapObj.h"
#include "game/GameManager.h"
#include "game/UserStateManager.h"
#include "net/Reply.h"
#include "ui/UIManager.h"

namespace {
constexpr int kRipe = 4;
}

void ReviveReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply) && crop_) {
        auto* store = DataManager::shareInstance();
        bool first = data()->boolean("reviveSuccess");  // else another friend was quicker
        // Stored first, because the photo of another friend is looked up in the revive data below.
        if (auto* revive = data()->dictionary("reviveInfo")) store->addRevive(revive);
        crop_->removeRevivalPicket();
        Ref<MapObj> record = crop_->getMapObj();
        if (first)
            crop_->showRevivalPhoto(store->getMyLevel(), store->getUserPic(), store->getUserID());
        else
            crop_->showRevivalPhoto(store->getReviveData(record->getUid()));
        record->setState(kRipe);
        record->setExpireTime(0);
        store->updateTHObject(record);
        // The state view is set up again only after the record has its new state.
        crop_->initStateView();
        if (first) {
            auto* screens = UIManager::shareInstance();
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
