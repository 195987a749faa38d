#pragma once

#include "net/replies/ActReceiver.h"

// For purchases that the game books ahead of the reply: the buyer learns whether the server agreed, and can
// take its booking back. No answer counts as a refusal.
class PurchaseReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;
    void setAnswered(Call<bool> answered) { answered_ = std::move(answered); }

    void setResult(const Dictionary* reply) final
    {
        answered_(parseResult(reply));
        ActReceiver::setResult(reply);
    }

private:
    Call<bool> answered_;
};
