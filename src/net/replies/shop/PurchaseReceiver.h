#pragma once

#include "net/replies/BaseReceiver.h"

// For purchases that the game books ahead of the reply: the buyer learns whether the server agreed, and can
// take its booking back. No answer counts as a refusal.
class PurchaseReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setAnswered(Call<bool> answered) { answered_ = std::move(answered); }

    void setResult(const Dictionary* reply) final
    {
        bool accepted = parseResult(reply);
        answered_(accepted);
        if (accepted) readReply();
        BaseReceiver::setResult(reply);
    }

protected:
    virtual void readReply() = 0;  // a successful one

private:
    Call<bool> answered_;
};
