#pragma once

#include "data/Prelude.h"

// The attendance event and its rewards.
class AttendEventManager : public Object {
public:
    static AttendEventManager* shareManager() { return single<AttendEventManager>(); }
    void setEventStatus(const std::string& /*steps*/, int /*days*/) { NOT_BUILT(); }
    void setReward(const std::string& /*object*/, const std::string& /*type*/, int /*count*/) { NOT_BUILT(); }
    void setEventStatusFail() { NOT_BUILT(); }
    void setShowEvent(bool /*running*/, int /*event*/) { NOT_BUILT(); }
    bool isShowEvent() const
    {
        NOT_BUILT();
        return {};
    }
    std::string getEventId() const
    {
        NOT_BUILT();
        return {};
    }
};
