#pragma once

#include "ui/kit/ModalView.h"

// The board of attendance stamps, with the button that takes the day's reward.
class AttendEventView : public ModalView {
public:
    using ModalView::init;
    bool init(const Dictionary* board);  // "num": the day, "steps": a stamp a day
    void doBonusButton();

private:
    void doInitDailyEvent(const Array* steps);

    bool requested_ = false;
};
