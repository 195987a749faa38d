#pragma once

#include "ui/lists/kdsScrollController.h"

// A wheel of a date picker. The row that stops on the middle line is the chosen one.
class kdsCarendarScroll : public kdsScrollController {
public:
    kdsCarendarScroll();
    void TimerCallBack() override;
    bool boundCheck(float position) override;
    void ccTouchMoved(Touch* touch) override;
};
