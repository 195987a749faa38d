/*
 * Declares a receiver that also listens to alerts, so that the alert raised for a failure can call
 * it back when it is answered.
 */
#pragma once

#include "net/replies/BaseReceiver.h"
#include "ui/dialogs/ITHAlertView.h"

// The attendance calendar.
class AttendEventReceiver : public BaseReceiver, public ITHAlertView {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    void reportFailure();
};
