#pragma once

#include "net/replies/BaseReceiver.h"

// An action on every object of the town at once.
class AtOnceReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setOnceType(int onceType) { onceType_ = onceType; }
    void setOnceData(Dictionary* onceData) { onceData_ = onceData; }
    void setResult(const Dictionary* reply) override;

private:
    int onceType_ = 0;
    Ref<Dictionary> onceData_;
};
