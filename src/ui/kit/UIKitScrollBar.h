#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

enum class E_SCROLLBAR_DIR { Vertical, Horizontal };

// Shows the scroll position of a list. The bar moves along a track; its length shows how much of the list is
// visible.
class UIKitScrollBar : public ColorLayer {
public:
    bool init() override;
    // `track` has the bar's start position and, as its width, the distance that the bar can move. A bar that
    // is too short for its pictures becomes as long as they are.
    bool initWithRect(const Rect& track, Size bar, E_SCROLLBAR_DIR direction);

    // 0: start position; 1: bottom of the track; −1: right end of the track.
    void update(float ratio) override;
    void DoUpdate(Point position) { setPosition(position); }
    void show() { DoUpdate(track_.origin); }

    // Whether the bar is hidden while the list rests; off by default.
    void setFades(bool fades) { fades_ = fades; }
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
