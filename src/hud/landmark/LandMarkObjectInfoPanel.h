#pragma once

#include "ui/screens/UnbuiltWindow.h"

class TillhavenObject;

// What stands over a landmark on the field; tag 2345 on the UI layer.
class LandMarkObjectInfoPanel : public UnbuiltWindow {
public:
    LandMarkObjectInfoPanel() : UnbuiltWindow("Landmark", &UIManager::closeLandMarkPanelView) { NOT_BUILT(); }
    void SetLankMarkObjectouch(bool /*on*/) { NOT_BUILT(); }
    void setLandMarkTHObj(TillhavenObject* /*landmark*/) { NOT_BUILT(); }
    void doClose() { removeFromParent(); }
};
