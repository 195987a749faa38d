#pragma once

#include "data/codes/Dialogs.h"

// Gets the button of an alert that was pressed. The alert's tag tells the questions of one listener apart.
class ITHAlertView {
public:
    virtual ~ITHAlertView() = default;
    virtual void callbackTHAlertView(int tag, THAlertView_ButtonType button) = 0;
};
