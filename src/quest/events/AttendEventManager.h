#pragma once

#include "data/Prelude.h"

// The attendance event. While it runs, the player gets a stamp and a reward for each day with a login.
class AttendEventManager {
public:
    static AttendEventManager* shareManager() { return single<AttendEventManager>(); }
    static void releaseManager() { *shareManager() = {}; }  // the next shareManager() returns a fresh state

    void setShowEvent(bool running, int event);
    bool isEventTime() const { return running_; }
    std::string getEventId() const { return std::to_string(event_); }

    // `steps` has one character for each day; opens the stamp board
    void setEventStatus(const std::string& steps, int day);
    void setEventStatusFail();  // the game's start continues without the stamp board
    void requestReward();
    void setReward(const std::string& objectId, const std::string& type, int count);
    // Called when any reward pop-up closes; after the stamp's reward the game's start continues
    void rewardClosed();

private:
    bool running_ = false, rewardShown_ = false;
    int event_ = 0;
};
