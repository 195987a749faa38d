/*
 * Takes in replies about the attendance calendar through its own setResult.
 */
#pragma once

#include "net/BaseReceiver.h"

// The attendance calendar.
class AttendEventReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
