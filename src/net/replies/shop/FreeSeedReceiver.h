#pragma once

#include "net/replies/BaseReceiver.h"

// Free rewards of the offer wall.
class FreeSeedReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
