#pragma once

#include "engine/scene/Layer.h"
#include "ui/kit/Kit.h"

// While its touches are enabled, this layer swallows every touch, so that older windows and the town get
// none.
class BlockingLayer : public Layer {
public:
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch*) override { return true; }
};

// A window over everything that is already open. It dims the screen, takes all touches, and has a panel in
// the middle, which slides in and out.
class ModalView : public BlockingLayer {
public:
    enum class Side { Left, Right, Above, Below };

    using Layer::init;
    bool init(const std::string& panelPicture);
    bool init(Ref<Node> panel);
    Node* panel() const { return panel_.get(); }

    // The panel slides in from beyond an edge of the screen, or grows to its full size.
    void slideIn(Side from, float seconds = kSlide);
    void grow();
    // The panel leaves, and the window takes no more touches. `then` is called once and must remove the
    // window.
    void slideOut(Side to, Call<> then, float seconds = kSlide,
                  ActionRef (*ease)(ActionRef, float) = easeOut);
    void shrink(Call<> then);
    bool isMoving() const { return moving_; }

protected:
    static constexpr float kSlide = 0.3f;

    void move(ActionRef way, Call<> then);  // runs an action of the subclass on the panel

private:
    bool beginToLeave();

    Ref<Node> panel_;
    bool moving_ = false, leaving_ = false;
};
