#pragma once

#include "net/replies/BaseReceiver.h"

// A reply of which nothing is used.
class EmptyReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
