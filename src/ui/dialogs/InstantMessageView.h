#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// A banner that slides in from the right, stays for a second and leaves. The screen manager keeps the queue.
class InstantMessageView : public Layer {
public:
    void initWithMsgInfo(Dictionary* message);  // a villager's; without one: a picture was taken
    void show();
    void doShow();
    void doHide();
    virtual bool getIsShow() const { return shown_; }
    virtual void setIsShow(bool shown) { shown_ = shown; }
    virtual bool getIsAgainShow() const { return again_; }  // the next one follows once this one has arrived
    virtual void setIsAgainShow(bool again) { again_ = again; }

private:
    enum class State { Away, Leaving, Coming, Waiting };

    void slide(float way, void (InstantMessageView::*then)());
    void arrived();
    void left();

    State state_ = State::Away;
    bool shown_ = false, again_ = false;
};
