#pragma once

#include "data/Prelude.h"
#include "engine/Layer.h"

// Covers the screen while resources or a town are loaded.
class CLoadingScene : public Layer {
public:
    explicit CLoadingScene(int) {}
    int getLoadingType() const { return loadingType_; }
    void setLoadingType(int type) { loadingType_ = type; }
    float getRatio() const { return ratio_; }  // where the second half of the bar starts
    void setFirstHalf(bool /*first*/) { NOT_BUILT(); }
    void progress(float /*part*/) { NOT_BUILT(); }

private:
    int loadingType_ = 0;
    float ratio_ = 0;
};
