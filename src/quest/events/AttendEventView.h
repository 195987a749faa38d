#pragma once

#include "ui/kit/ModalView.h"

// The board with the attendance stamps, and the button that collects the day's reward.
class AttendEventView : public ModalView {
public:
    using ModalView::init;
    bool init(const Dictionary* board);  // "num" is the day, "steps" has one stamp for each day
    void doBonusButton();

private:
    void doInitDailyEvent(const Array* steps);

    bool requested_ = false;
};
