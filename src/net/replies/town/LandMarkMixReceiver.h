#pragma once

#include "data/records/MapObj.h"
#include "net/replies/ActReceiver.h"

// Material was crafted into a landmark.
class LandMarkMixReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;
    void setMaterial(MapObj* material, int count);

private:
    void applySuccess() override;
    bool handleFailure() override;
    void showLandmark(int64_t uid);
    void countEcoPoints(MapObj* landmark, int levelBefore);

    Ref<MapObj> material_;
    int count_ = 0;
};
