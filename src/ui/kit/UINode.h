#pragma once

#include "engine/scene/Layer.h"

#include "data/Prelude.h"

// Screen sizes. Windows are laid out in design units: the screen is 640 units high, and its width depends on
// the window's proportions.
class UINode : public Layer {
public:
    bool init() override { return true; }

    static float UI_CONTENT_SCALE_FACTOR();  // design units per window point
    static int deviceHeight() { return 640; }
    static Size getUIFullSize();    // the window in pixels
    static Size getWinsize();       // the window in points
    static Point getCenterPoint();  // the middle of the screen in design units
    static Size getRealWinsize();   // the screen in design units
    static int getFontSize();
};
