#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// Shown while the player has to wait. It swallows all touches, even those of windows and alerts.
class IndicatorView : public Layer {
public:
    static Ref<IndicatorView> node() { return make<IndicatorView>(); }
    bool init() override;
    void show();  // the spinner; without it, the view blocks touches unseen
    void stopAnimation();

    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch*) override { return true; }

private:
    Weak<Sprite> spinner_;
};
