#pragma once

#include "data/Prelude.h"
#include "ui/kit/ModalView.h"

// Celebrates a new level and shows what it unlocks. The close button or a timer of ten seconds closes it. It
// is a child of the town's scene. Its content is built in show(), as another pop-up may have to close first.
class LvUpView : public BlockingLayer {
public:
    void show(Point at);
    void closeLvUpView();                     // called by the close button
    void closeView() { removeFromParent(); }  // called by the screen manager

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
