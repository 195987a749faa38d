/*
 * Applies successful replies about the daily gift and the attendance calendar, and turns calendar
 * failures into a fail status on the shared AttendEventManager. That status is set at once or,
 * when the server's message is shown, after the player has answered the alert.
 */
#include "net/replies/quest/EventReceivers.h"

#include "game/flow/NewDay.h"
#include "net/replies/Reply.h"
#include "quest/events/AttendEventManager.h"
#include "quest/events/DailyBonusManager.h"

void DailyEventReceiver::applySuccess()
{
    make<DailyBonusManager>()->dailyEventReceiver(data()->text("giftCnt"));
}

void AttendEventReceiver::applySuccess()
{
    auto* attendance = AttendEventManager::shareManager();
    if (getAct() == "getattendcalendar") {
        // The status in this reply is not passed on when no window may open; NewDay is told to
        // wait for the stamps instead.
        if (!mayOpenWindow()) return NewDay::shared()->awaitStamps();  // the player is busy already
        auto* event = data()->dictionary("eventInfo");
        if (event && event->get<String>("evt_attend") && event->get<String>("evt_attend_cnt"))
            return attendance->setEventStatus(event->text("evt_attend"), event->integer("evt_attend_cnt"));
    } else {
        auto* reward = data()->dictionary("reward");
        if (reward && reward->get<String>("rwd_tp") && reward->get<String>("rwd_quantity"))
            return attendance->setReward(reward->text("rwd_obj_seq"), reward->text("rwd_tp"),
                                         reward->integer("rwd_quantity"));
    }
    // Reached when a block or a field is missing, for example when eventInfo has evt_attend but no
    // evt_attend_cnt.
    attendance->setEventStatusFail();  // otherwise the calendar would stay open and block the next windows
}

bool AttendEventReceiver::handleFailure()
{
    // A lost reply to setattendcalendar leaves the calendar's status untouched, while a lost
    // getattendcalendar goes on to the checks below.
    if (isReplyLost() && getAct() == "setattendcalendar") return false;
    if ((errorCode() == Refusal::kEventOver || errorCode() == Refusal::kAttendedToday) && hasErrorMessage())
        reply::alert(errorMessage(), this);
    else
        AttendEventManager::shareManager()->setEventStatusFail();
    return true;
}

void AttendEventReceiver::callbackTHAlertView(int, THAlertView_ButtonType)
{
    AttendEventManager::shareManager()->setEventStatusFail();
}
