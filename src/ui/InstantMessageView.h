#pragma once

#include "data/Prelude.h"
#include "engine/Layer.h"

// A banner that slides in from the side for a second.
class InstantMessageView : public Layer {
public:
    void initWithMsgInfo(Dictionary* /*message*/) { NOT_BUILT(); }
    void show() { NOT_BUILT(); }
    bool getIsShow() const { return shown_; }
    void setIsShow(bool shown) { shown_ = shown; }
    bool getIsAgainShow() const { return again_; }
    void setIsAgainShow(bool again) { again_ = again; }

private:
    bool shown_ = false, again_ = false;
};
