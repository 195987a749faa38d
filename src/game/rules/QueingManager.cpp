/*
 * Gathers entries in one waiting list and sends them as a batch when the kind changes, a fire
 * method is called or the pause ends. The push methods build the entry, add puts it in the list,
 * and fire hands the list to the matching request.
 */
#include "game/rules/QueingManager.h"

#include "game/rules/QDataFactory.h"
#include "net/requests/GameRequest.h"

namespace {
constexpr float kPause = 0.7f;  // seconds without a further field action until the queue is sent
}  // namespace

void QueingManager::pushSowing(const MapObj* seed)
{
    if (seed) add(Sowing, QDataFactory::sowingData(seed));
}

void QueingManager::pushInstallFromShop(const MapObj* object)
{
    if (!object) return;
    installType_ = FieldAction::kInstallFromShop;
    add(Install, QDataFactory::installFromShop(object));
}

void QueingManager::pushInstallFromHouse(const MapObj* object)
{
    if (!object) return;
    installType_ = FieldAction::kInstallFromStorage;
    add(Install, QDataFactory::installFromStorage(object));
}

void QueingManager::pushSell(const MapObj* object, int count, FIELD_ACTION action, int value)
{
    if (!object) return;
    add(Sale,
        QDataFactory::sellData(object, count, action, action == FieldAction::kSellFromStorage && value == 0));
    // Sales don't wait for the pause, so the batch leaves with this one entry.
    fireSell();
}

void QueingManager::pushEdit(const MapObj* object, FIELD_ACTION action, int value)
{
    // A placed object with value 0 was thrown away, not sold.
    if (object)
        add(Edit,
            QDataFactory::editFieldData(object, action, action == FieldAction::kSellPlaced && value == 0));
}

void QueingManager::push(const MapObj* object, FIELD_ACTION action)
{
    if (!object) return;
    add(Field, QDataFactory::fieldData(object, action));
    sendSoon();
}

void QueingManager::fireEdit(bool bulk) { fire(Edit, bulk); }

void QueingManager::resetAllAction() { takeWaiting(); }

// The node is added to each new town's scene. Its timer may have ended with the scene before, so it starts
// again.
void QueingManager::onEnter()
{
    if (kind_ == Field && hasAction()) sendSoon();
}

void QueingManager::add(Kind kind, Ref<Dictionary> entry)
{
    // With a harvest waiting, a sale first sends the harvest here and then starts its own list.
    if (kind != kind_) fire(kind_);
    kind_ = kind;
    waiting_->add(entry);
}

void QueingManager::fire(Kind kind, bool bulk)
{
    if (kind != kind_ || !hasAction()) return;
    // Emptied before sending, so an action added during the call starts a new batch instead of
    // being sent twice.
    Ref<Array> batch = takeWaiting();
    switch (kind) {
        case Sowing:
            return request_->sendSowData(batch);
        case Install:
            return request_->sendInstall(batch, installType_);
        case Sale:
            return request_->sendSellItem(batch);
        case Edit:
            return request_->sendFEdit(batch, bulk);
        case Field:
            return request_->sendFAction(batch);
    }
}

Ref<Array> QueingManager::takeWaiting()
{
    // The timer belongs to the batch being taken and must not cut short the pause of the next one.
    unschedule(&QueingManager::fireFieldAction);
    return std::exchange(waiting_, make<Array>());
}

void QueingManager::sendSoon()
{
    // Restarts the countdown: actions at 0 and 0.5 seconds go out together at 1.2.
    unschedule(&QueingManager::fireFieldAction);
    scheduleOnce(&QueingManager::fireFieldAction, kPause);
}
