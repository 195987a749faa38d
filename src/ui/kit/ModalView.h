#pragma once

#include "engine/scene/Layer.h"
#include "ui/kit/Kit.h"

// While its touches are on, nothing that was there before it hears one.
class BlockingLayer : public Layer {
public:
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch*) override { return true; }
};

// A window over everything that is open already: dims the screen, takes every touch, and has a panel in its
// middle that comes in and leaves.
class ModalView : public BlockingLayer {
public:
    enum class Side { Left, Right, Above, Below };

    using Layer::init;
    bool init(const std::string& panelPicture);
    bool init(Ref<Node> panel);
    Node* panel() const { return panel_.get(); }

    // The panel comes from beyond the screen's edge to where it stands, or grows to its size.
    void slideIn(Side from, float seconds = kSlide);
    void grow();
    // And leaves. The window hears no touches from then on; the call, which removes it, comes once.
    void slideOut(Side to, Call<> then, float seconds = kSlide,
                  ActionRef (*ease)(ActionRef, float) = easeOut);
    void shrink(Call<> then);
    bool isMoving() const { return moving_; }

protected:
    static constexpr float kSlide = 0.3f;

    void move(ActionRef way, Call<> then);  // the panel, in a way of the window's own

private:
    bool beginToLeave();

    Ref<Node> panel_;
    bool moving_ = false, leaving_ = false;
};
