#pragma once

#include "game/flow/GameManager.h"
#include "ui/screens/UnbuiltWindow.h"

class IntroAnimationView : public UnbuiltWindow {
public:
    IntroAnimationView() : UnbuiltWindow("Intro", [](UIManager&) {}) { NOT_BUILT(); }
    static Ref<IntroAnimationView> node() { return make<IntroAnimationView>(); }
    void show()  // at its end the game goes on
    {
        NOT_BUILT();
        gameManager()->startResLoading();
    }
};
