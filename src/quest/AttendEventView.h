/*
 * Hands UnbuiltWindow a title and UIManager's method for closing; the dictionary isn't read.
 */
#pragma once

#include "ui/UnbuiltWindow.h"

class AttendEventView : public UnbuiltWindow {
public:
    explicit AttendEventView(Dictionary*) : UnbuiltWindow("Attendance", &UIManager::closeAttendEventView)
    {
        NOT_BUILT();
    }
};
