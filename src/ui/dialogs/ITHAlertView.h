#pragma once

#include "data/codes/Dialogs.h"

// Called when the player presses a button of an alert. A listener with several questions tells them apart by
// the alert's tag.
class ITHAlertView {
public:
    virtual ~ITHAlertView() = default;
    virtual void callbackTHAlertView(int tag, THAlertView_ButtonType button) = 0;
};
