#pragma once

#include "ui/screens/UnbuiltWindow.h"

class AttendEventView : public UnbuiltWindow {
public:
    explicit AttendEventView(Dictionary*) : UnbuiltWindow("Attendance", &UIManager::closeAttendEventView)
    {
        NOT_BUILT();
    }
};
