/*
 * Declares a layer whose factory makes a new instance on each call, owned by the returned
 * reference.
 */
#pragma once

#include "data/Prelude.h"
#include "engine/Layer.h"

// The wait spinner. Swallows every touch.
class IndicatorView : public Layer {
public:
    static Ref<IndicatorView> node() { return make<IndicatorView>(); }
    void show() { NOT_BUILT(); }
    void showNothing() { NOT_BUILT(); }
    void stopAnimation() { NOT_BUILT(); }
};
