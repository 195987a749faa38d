/*
 * Passes attendance calendar replies to the shared AttendEventManager, choosing between status and
 * reward by the act and by the block present in the reply. A failed parse goes through
 * reportFailure, which marks the status as failed at once or, if an alert is shown, when the
 * player answers it.
 */
#include "net/replies/quest/AttendEventReceiver.h"

#include "net/replies/Reply.h"
#include "quest/events/AttendEventManager.h"

void AttendEventReceiver::setResult(const Dictionary* reply)
{
    if (!parseResult(reply)) {
        reportFailure();
        return removeFromQueue();
    }
    auto* attendance = AttendEventManager::shareManager();
    if (auto* event = data()->dictionary("eventInfo"); event && getAct() == "getattendcalendar") {
        if (event->get<String>("evt_attend") && event->get<String>("evt_attend_cnt"))
            attendance->setEventStatus(event->text("evt_attend"), event->integer("evt_attend_cnt"));
    } else if (auto* reward = data()->dictionary("reward"); reward && getAct() == "setattendcalendar") {
        if (reward->get<String>("rwd_tp") && reward->get<String>("rwd_quantity")) {
            attendance->setReward(reward->text("rwd_obj_seq"), reward->text("rwd_tp"),
                                  reward->integer("rwd_quantity"));
        }
    }
    BaseReceiver::setResult(reply);
}

void AttendEventReceiver::reportFailure()
{
    // Without data the code is an empty text, which matches neither code below, so the condition
    // stops before data() is used again.
    std::string code = data() ? data()->text("errcode") : "";
    // With these codes the fail status is left to callbackTHAlertView, so the player can read the
    // server's message first.
    if ((code == "ER0090" || code == "ER0091") && data()->get<String>("message"))
        reply::alert(reply::message(data()->text("message")), this);
    else
        AttendEventManager::shareManager()->setEventStatusFail();
}

void AttendEventReceiver::callbackTHAlertView(int, THAlertView_ButtonType)
{
    AttendEventManager::shareManager()->setEventStatusFail();
}
