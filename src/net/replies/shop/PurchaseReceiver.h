#pragma once

#include "net/replies/ActReceiver.h"

// For purchases that the client applies before the reply. Calls the buyer back with the result, so that a
// refused purchase can be undone. A missing reply counts as a refusal.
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
