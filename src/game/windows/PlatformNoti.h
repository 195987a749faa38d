#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class PlatformLoginView;

// A notice that slides in from the top of the start screen and out again. Then it shows the screen's buttons.
class PlatformNoti : public Layer {
public:
    using Layer::init;
    bool init(const std::string& text, Point stretch, PlatformLoginView* view);
    void startAni();
    void aniEnd();
    void doClose() { removeFromParent(); }

private:
    float halfHeight_ = 0;
    Weak<PlatformLoginView> view_;
};
