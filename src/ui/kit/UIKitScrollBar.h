#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

enum class E_SCROLLBAR_DIR { Vertical, Horizontal };

// Shows where a list stands. It travels along a track and is as long as the visible share of the list.
class UIKitScrollBar : public ColorLayer {
public:
    bool init() override;
    // The track: where the bar rests, and (as its width) how far it travels. A bar too short for its pictures
    // is as long as they are.
    bool initWithRect(const Rect& track, Size bar, E_SCROLLBAR_DIR direction);

    void update(float ratio) override;  // 0: at rest; 1: all the way down, −1: all the way to the right
    void DoUpdate(Point position) { setPosition(position); }
    void show() { DoUpdate(track_.origin); }

    void setFades(bool fades) { fades_ = fades; }  // off by default: then it is always seen
    void fadeInScrollBar();
    void fadeOutScrollBar();
    void setOpacity(int opacity) override;
    void draw() override {}

private:
    Rect track_;
    E_SCROLLBAR_DIR direction_ = E_SCROLLBAR_DIR::Vertical;
    Ref<Node> pictures_;
    bool shown_ = true, fades_ = false;
};
