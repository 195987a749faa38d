#pragma once

#include "ui/lists/kdsScrollController.h"

// A wheel of a date picker. The row that stops on the middle line is the chosen one.
class kdsCarendarScroll : public kdsScrollController {
public:
    kdsCarendarScroll();
    void scrollOn(float way) override;  // by one row for each notch of the mouse wheel
    void TimerCallBack() override;
    bool boundCheck(float position) override;
    void ccTouchMoved(Touch* touch) override;

private:
    float notches_ = 0;  // turned since the last whole row
};
