#pragma once

#include "data/records/MapObj.h"
#include "net/replies/BaseReceiver.h"

// Material was crafted into a landmark.
class LandMarkMixReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setMaterial(MapObj* material, int count);
    void setResult(const Dictionary* reply) override;

private:
    void landmarkGrew(int64_t uid);
    void countEcoPoints(MapObj* landmark);
    void takeBack();

    Ref<MapObj> material_;
    int count_ = 0;
};
