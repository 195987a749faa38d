#pragma once

#include "data/Prelude.h"
#include "ui/kit/ModalView.h"

// Celebrates a new level and shows what it opens. Closes by its button, or after ten seconds. It lies on the
// town's scene, and is built when it is shown: it may have to wait for another pop-up.
class LvUpView : public BlockingLayer {
public:
    void show(Point at);
    void closeLvUpView();                     // the close button
    void closeView() { removeFromParent(); }  // for the screen manager

private:
    void addSparkles(float above);
    void addLight(const char* name, Point fromCentre);
    void addTitle();
    void moveUp();
    void moveUpFinish();
    void moveDown();
    void moveDownFinish();

    Weak<Node> container_, title_;
    std::vector<Ref<Node>> lights_;
    bool closing_ = false;
};
