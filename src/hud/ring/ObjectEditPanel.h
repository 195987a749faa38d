#pragma once

#include "hud/ring/ObjectMenuPanel.h"
#include "ui/kit/BackKeyPanel.h"

// The ring of buttons for moving an object that is already in the town.
class ObjectEditPanel : public ObjectMenuPanel, public BackKeyPanel {
public:
    void DoOkButton() override;
    void DoStoreButton() override;
    void DoSellButton() override;
    void DoCancelButton() override;
    void backKey() override { DoCancelButton(); }
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;
    void backKeyAlertViewCloseState() override { setBusy(false); }

private:
    void DoInitialMenu(const MapObj& record) override;

    int sellPrice_ = 0;
};
