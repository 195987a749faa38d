#pragma once

#include "town/objects/Decorations.h"

class LandMarkObjectInfoPanel;

// A landmark. It gains levels when other decorations are mixed into it; a tap opens the panel for that.
class THLandMarkObject : public THObject {
public:
    explicit THLandMarkObject(MapObj* record);
    ~THLandMarkObject() override;
    LandMarkObjectInfoPanel* getLandMarkObjectInfoPanel() const { return panel_.get(); }
    void touchAction() override;
    void showObjectInfoPanel() override;
    void closeObjectInfoPanel() override;
    void removeObjectInfoPanel() override;

private:
    Ref<LandMarkObjectInfoPanel> panel_;
};
