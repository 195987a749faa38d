#pragma once

#include "ui/screens/UnbuiltWindow.h"

class CoupleReqeustView : public UnbuiltWindow {
public:
    CoupleReqeustView() : UnbuiltWindow("Couple requests", &UIManager::closeCoupleRequestView)
    {
        NOT_BUILT();
    }
    void initRequestList() { NOT_BUILT(); }
};
