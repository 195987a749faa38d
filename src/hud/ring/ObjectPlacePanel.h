#pragma once

#include "hud/ring/ObjectMenuPanel.h"

// The ring of buttons for placing an object from the shop. The player pays when the object is placed.
class ObjectPlacePanel : public ObjectMenuPanel {
public:
    void DoOkButton() override;
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;
    void backKeyAlertViewCloseState() override;

protected:
    void DoInitialMenu(const MapObj& record) override;
};
