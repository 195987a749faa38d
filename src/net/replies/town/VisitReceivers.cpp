/*
 * Applies the replies to two acts in a friend's town, collecting a heart and reviving a withered
 * crop. The heart handler replaces the whole reply step and so has to leave the queue itself. The
 * revival handler only fills in the success step of its base class.
 */
#include "net/replies/town/VisitReceivers.h"

#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "net/replies/Reply.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

void GetHeartReceiver::setResult(const Dictionary* reply)
{
    // A refusal that arrived and for which undoesRefusal() holds changes nothing here and just
    // leaves the queue.
    if (parseResult(reply)) {
        dataManager()->decreaseHeartCount(friendId_);
        callIf(uiManager()->getTownScene(), &TownScene::refreshCoupleTown);
    } else if (isReplyLost() || !undoesRefusal()) {
        return BaseReceiver::setResult(reply);
    }
    removeFromQueue();
}

void ReviveReceiver::applySuccess()
{
    if (!crop_ || !isSameTown()) return;
    auto* store = dataManager();
    // False when another friend has revived the crop first.
    const bool first = data()->boolean("reviveSuccess");
    // Stored before the photo is chosen, since a crop revived by someone else takes its photo from
    // getReviveData().
    if (auto* revive = data()->dictionary("reviveInfo")) store->addRevive(revive);
    crop_->removeRevivalPicket();
    Ref<MapObj> record = crop_->getMapObj();
    if (first)
        crop_->showRevivalPhoto(store->getMyLevel(), store->getUserPic(), store->getUserID());
    else
        crop_->showRevivalPhoto(store->getReviveData(record->getUid()));
    record->setState(osComplete);
    record->setExpireTime(0);
    store->updateTHObject(record);
    crop_->initStateView();
    if (!first) return reply::alert(store->getLocaleString(Text::kCropAlreadyRevived));

    store->updateBuddyRevivalCount();
    uiManager()->showTakeHeartObjectIcon(crop_, 1);
    reply::pay("H", 1);
    if (store->getReviveCount() < 1) uiManager()->updateReviveHelp();
}
