#pragma once

#include "net/replies/BaseReceiver.h"
#include "ui/dialogs/ITHAlertView.h"

// One step of a purchase in the phone's store: begun, bought, consumed, credited or cancelled.
class billingreQuestReceiver : public BaseReceiver, public ITHAlertView {
public:
    using BaseReceiver::BaseReceiver;
    // For a purchase that the store has reported. Without a receipt, only the order's id is known. `isOwned`:
    // the store hasn't consumed it yet.
    billingreQuestReceiver(const std::string& act, const std::string& requestId, bool userUpdate,
                           const std::string& orderId, const std::string& purchase = {},
                           bool isOwned = false);
    void setResult(const Dictionary* reply) override;
    void dropped() override;
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    void begin();
    void bought(int consumeCommand);
    void credit(int product);
    void failedToBegin();
    void endPurchase();
    bool confirmsOnly() const { return !orderId_.empty() && purchase_.empty(); }

    std::string orderId_, purchase_;
    bool isOwned_ = false;
};
