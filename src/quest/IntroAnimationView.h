/*
 * Gives UnbuiltWindow a title and a callback that leaves UIManager untouched; node() creates an
 * instance.
 */
#pragma once

#include "ui/UnbuiltWindow.h"

class IntroAnimationView : public UnbuiltWindow {
public:
    IntroAnimationView() : UnbuiltWindow("Intro", [](UIManager&) {}) { NOT_BUILT(); }
    static Ref<IntroAnimationView> node() { return make<IntroAnimationView>(); }
    void show() { NOT_BUILT(); }
};
