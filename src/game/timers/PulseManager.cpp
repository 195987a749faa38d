/*
 * Calls onPulse once a second on the registered town objects, and replaces that with phone alarms
 * when pausePluse runs. objects_ keeps the order and known_ the look-up, so registering, removing
 * and tidying must change both. The timer starts with the first object and stops when objects_ is
 * empty.
 */
#include "game/timers/PulseManager.h"

#include "data/records/PushObj.h"
#include "data/records/TrainInfo.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "game/bridge/NativeBridge.h"
#include "game/timers/LocalPushCenter.h"
#include "restaurant/model/CookManager.h"
#include "restaurant/model/CookingItem.h"
#include "town/objects/TillhavenObject.h"

namespace {

constexpr int64_t kQuietTime = 300'000;  // the least time between two notifications, in ms

// Collects stored events, dishes being cooked and trains in a new array, so sorting doesn't
// reorder the stored list. A train passes id 0 because its text names nothing.
Ref<Array> comingEvents()
{
    auto events = make<Array>();
    events->addAll(dataManager()->getPushObjList().get());
    auto* cooks = cookManager()->getCookingList();
    for (int i = 0; cooks && i < cooks->count(); ++i) {
        if (auto* cook = cooks->at<CookingItem>(i))
            events->add(make<PushObj>(cook->getEndTime(), cook->getID(), FieldAction::kFeed, ptItem));
    }
    auto* trains = dataManager()->getTrainList();
    for (int i = 0; trains && i < trains->count(); ++i) {
        if (auto* train = trains->at<TrainInfo>(i))
            events->add(make<PushObj>(train->getEndTime(), 0, FieldAction::kFeed, ptTrain));
    }
    return events;
}

}  // namespace

void PulseManager::setObject(TillhavenObject* object)
{
    object->setIgnorePulse(false);
    // The look-up creates an empty entry for a new object. An entry whose object has died is empty
    // too, so a new object at the same address is registered afresh.
    auto& known = known_[object];
    if (known) return;
    known = object;
    objects_.push_back(known);
    if (!isScheduled(&PulseManager::onPluse)) schedule(&PulseManager::onPluse, 1);
}

void PulseManager::removeObject(TillhavenObject* object)
{
    object->setIgnorePulse(true);
    if (!known_.erase(object)) return;
    std::erase_if(objects_, [object](auto& other) { return other.get() == object; });
    if (objects_.empty()) unschedule(&PulseManager::onPluse);
}

void PulseManager::onPluse()
{
    // Runs over a copy, because onPulse may add or remove objects. The look-up in known_ skips an
    // object that was removed earlier in the same round.
    for (auto& member : std::vector(objects_)) {
        auto object = member.hold();
        if (object && known_.contains(object.get())) object->onPulse();
    }
    tidy();
}

void PulseManager::tidy()
{
    std::erase_if(objects_, [](auto& object) { return !object; });
    std::erase_if(known_, [](auto& entry) { return !entry.second; });
    if (objects_.empty()) unschedule(&PulseManager::onPluse);
}

void PulseManager::pausePluse()
{
    unschedule(&PulseManager::onPluse);
    objects_.clear();
    known_.clear();
    if (!dataManager()->getAlarmMode()) return;

    Ref<Array> events = comingEvents();
    sortPushObject(events);
    int64_t now = dataManager()->getServerTimeByMSec(), quietUntil = now;
    for (auto& entry : *events) {
        auto* event = as<PushObj>(entry);
        // Needs the ascending order. With now at 0 s and events at 100, 250 and 401 s, the first
        // is scheduled and sets quietUntil to 400 s, the second is dropped and the third is
        // scheduled. Events already past are dropped as well.
        if (event->time <= quietUntil) continue;
        LocalPushCenter::setNotification(wideDifference(event->time, now), event->id, event->action,
                                         event->product);
        quietUntil = wideSum(event->time, kQuietTime);
    }
    tovakCallbackJNIString("start_alarm");
}

void PulseManager::sortPushObject(Array* entries)
{
    entries->sort([](Object* a, Object* b) { return as<PushObj>(a)->time < as<PushObj>(b)->time; });
}
