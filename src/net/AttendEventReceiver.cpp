/*
 * Hands the attendance status or the reward from a reply to AttendEventManager, depending on the
 * act that was sent. A failed reply is dealt with here and leaves the queue without reaching
 * BaseReceiver::setResult.
 */
#include "net/AttendEventReceiver.h"

#include "net/Reply.h"
#include "quest/AttendEventManager.h"

void AttendEventReceiver::setResult(const Dictionary* reply)
{
    if (!parseResult(reply)) {
        if (data()) reportFailure();
        return removeFromQueue();
    }
    auto* attendance = AttendEventManager::shareManager();
    // Both the block and the act have to match; otherwise nothing is stored and the reply goes on
    // to the base class.
    if (auto* event = data() ? data()->dictionary("eventInfo") : nullptr;
        event && getAct() == "getattendcalendar") {
        attendance->setEventStatus(event->text("evt_attend"), event->integer("evt_attend_cnt"));
    } else if (auto* reward = data() ? data()->dictionary("reward") : nullptr;
               reward && getAct() == "setattendcalendar") {
        if (reward->has("rwd_tp") && reward->has("rwd_quantity")) {
            attendance->setReward(reward->text("rwd_obj_seq"), reward->text("rwd_tp"),
                                  reward->integer("rwd_quantity"));
        }
    }
    BaseReceiver::setResult(reply);
}

// For the two codes with a message, the status is marked as failed when the alert is answered, in
// callbackTHAlertView. In other cases it happens at once.
void AttendEventReceiver::reportFailure()
{
    std::string code = data()->text("errcode");
    if ((code == "ER0090" || code == "ER0091") && data()->get<String>("message"))
        reply::alert(reply::message(data()->text("message")), this);
    else
        AttendEventManager::shareManager()->setEventStatusFail();
}

void AttendEventReceiver::callbackTHAlertView(int, THAlertView_ButtonType)
{
    AttendEventManager::shareManager()->setEventStatusFail();
}
