#pragma once

#include "hud/ring/ObjectMenuPanel.h"

// The ring of buttons for placing an object from the storage.
class ObjectInstallPanel : public ObjectMenuPanel {
public:
    void DoOkButton() override;

private:
    void DoInitialMenu(const MapObj& record) override;
};
