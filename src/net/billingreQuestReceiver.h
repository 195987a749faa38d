#pragma once

#include "net/BaseReceiver.h"

// One step of a purchase in the phone's store.
class billingreQuestReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
