#pragma once

#include "data/Prelude.h"

// The attendance event: while it runs, every day with a login earns a stamp and a reward.
class AttendEventManager {
public:
    static AttendEventManager* shareManager() { return single<AttendEventManager>(); }
    static void releaseManager() { *shareManager() = {}; }  // the next use starts afresh

    void setShowEvent(bool running, int event);
    bool isEventTime() const { return running_; }
    std::string getEventId() const { return std::to_string(event_); }

    void setEventStatus(const std::string& steps, int day);  // one character a day; opens the board
    void setEventStatusFail();                               // the start goes on without it
    void requestReward();
    void setReward(const std::string& objectId, const std::string& type, int count);
    void rewardClosed();  // any reward pop-up has closed; after the stamp's own the start goes on

private:
    bool running_ = false, rewardShown_ = false;
    int event_ = 0;
};
