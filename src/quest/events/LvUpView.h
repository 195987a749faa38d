#pragma once

#include "ui/kit/UINode.h"
#include "ui/screens/UnbuiltWindow.h"

class LvUpView : public UnbuiltWindow {
public:
    LvUpView() : UnbuiltWindow("Level up", [](UIManager& ui) { ui.closeLvUp(false); })
    {
        NOT_BUILT();
        setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());  // lies on the town's scene
    }
    void show(Point) {}
    void closeView() { removeFromParent(); }
    void closeLvUpView() { close(); }
};
