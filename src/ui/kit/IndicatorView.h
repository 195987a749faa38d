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

// For a window in which a click costs something, and that opens between two quick clicks: a click that comes
// before its buttons have been seen was aimed at what was there before, and does nothing.
void blockFirstMoment(Node* window);
