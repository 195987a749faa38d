/*
 * Declares the two event receivers on top of ActReceiver, overriding its success and failure steps
 * instead of setResult. The attendance receiver is also the listener of the alert it raises.
 */
#pragma once

#include "net/replies/ActReceiver.h"
#include "ui/dialogs/ITHAlertView.h"

// The daily gift.
class DailyEventReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;

private:
    void applySuccess() override;
};

// The attendance calendar.
class AttendEventReceiver : public ActReceiver, public ITHAlertView {
public:
    using ActReceiver::ActReceiver;
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    void applySuccess() override;
    bool handleFailure() override;
};
