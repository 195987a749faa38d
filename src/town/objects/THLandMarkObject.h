#pragma once

#include "town/objects/Decorations.h"

class LandMarkObjectInfoPanel;

// Grows by taking in other decorations; a tap opens the panel for that.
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
