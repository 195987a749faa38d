#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// A banner that slides in from the right, stays for a second and leaves. The screen manager keeps the queue.
class InstantMessageView : public Layer {
public:
    // Shows a villager's message; null announces that a photo was taken.
    void initWithMsgInfo(Dictionary* message);
    void show();
    void doShow();
    void doHide();
    virtual bool getIsShow() const { return shown_; }
    virtual void setIsShow(bool shown) { shown_ = shown; }
    // Whether the next banner should follow as soon as this one has slid in.
    virtual bool getIsAgainShow() const { return again_; }
    virtual void setIsAgainShow(bool again) { again_ = again; }

private:
    enum class State { Away, Leaving, Coming, Waiting };

    void slide(float way, void (InstantMessageView::*then)());
    void arrived();
    void left();

    State state_ = State::Away;
    bool shown_ = false, again_ = false;
};
