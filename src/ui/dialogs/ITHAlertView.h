#pragma once

#include "data/codes/Dialogs.h"

// Hears which button of an alert was pressed. The alert's tag tells the questions of one listener apart.
class ITHAlertView {
public:
    virtual ~ITHAlertView() = default;
    virtual void callbackTHAlertView(int tag, THAlertView_ButtonType button) = 0;
};
