#pragma once

#include "hud/ring/ObjectMenuPanel.h"

// Puts up an object from the shop, which is paid when it stands.
class ObjectPlacePanel : public ObjectMenuPanel {
public:
    void DoOkButton() override;
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;
    void backKeyAlertViewCloseState() override;
};
