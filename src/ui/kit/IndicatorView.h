#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// The player waits: every touch ends here, before any window or alert hears of it.
class IndicatorView : public Layer {
public:
    static Ref<IndicatorView> node() { return make<IndicatorView>(); }
    bool init() override;
    void show();         // with the spinner
    void showNothing();  // only locks the screen
    void stopAnimation();

    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch*) override { return true; }

private:
    Weak<Sprite> spinner_;
};
