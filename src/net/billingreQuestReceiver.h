#pragma once

#include "net/BaseReceiver.h"
#include "ui/ITHAlertView.h"

// One step of a purchase in the phone's store: begun, bought, consumed, credited or cancelled.
class billingreQuestReceiver : public BaseReceiver, public ITHAlertView {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    void begin();
    void bought(int consumeCommand);
    void credit(int product);
    void failedToBegin();
};
