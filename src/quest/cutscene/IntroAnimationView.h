#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"
#include "engine/scene/Layer.h"

// The intro of the first start, with five slides. The node's origin is the middle of the screen.
class IntroAnimationView : public Layer {
    FIELD(bool, BReady, false);  // true: a tap opens the next slide

public:
    static Ref<IntroAnimationView> node() { return make<IntroAnimationView>(); }
    bool init() override;
    void show() { nextScene(); }
    void pressed();
    void nextScene();
    void keyBackClicked() override;

private:
    void showSlide(Sprite* sprite, void (IntroAnimationView::*then)());
    void fillSides(Texture* picture);
    void setAnimationReady() { setBReady(true); }
    void endAni();
    void removeView();

    Weak<ColorLayer> background_;
    Weak<Sprite> sides_, first_, slide_, overlay_;
    int scene_ = 0;
};
