#pragma once

#include "net/replies/BaseReceiver.h"

class MapObj;

// Material was crafted into a landmark.
class LandMarkMixReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;

private:
    void landmarkGrew(int64_t uid);
    void countEcoPoints(MapObj* landmark);
};
