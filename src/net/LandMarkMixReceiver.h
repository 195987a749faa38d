#pragma once

#include "net/BaseReceiver.h"

// Material was crafted into a landmark.
class LandMarkMixReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
