#pragma once

#include "data/Prelude.h"

// The attendance event and its rewards.
class AttendEventManager : public Object {
public:
    static AttendEventManager* shareManager() { return single<AttendEventManager>(); }
    void setEventStatus(const std::string& /*steps*/, int /*days*/) { NOT_BUILT(); }
    void setReward(const std::string& /*object*/, const std::string& /*type*/, int /*count*/) { NOT_BUILT(); }
    void setEventStatusFail() { NOT_BUILT(); }
    void setShowEvent(bool running, int event)
    {
        running_ = running;
        event_ = event;
    }
    bool isShowEvent() const  // the start waits for the board's end, so it needs the board
    {
        NOT_BUILT();
        return {};
    }
    std::string getEventId() const { return std::to_string(event_); }

private:
    bool running_ = false;
    int event_ = 0;
};
