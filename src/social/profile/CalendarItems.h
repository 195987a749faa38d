#pragma once

#include "ui/lists/ScrollItem.h"

// A row of a wheel for choosing the birthday. "value" of its record is the text.
class CalendarDayItem : public ScrollItem {
public:
    explicit CalendarDayItem(float width = 88) : width_(width) {}

    using ScrollItem::setIteminfo;
    bool setIteminfo(Dictionary* record) override;
    void initBG() override;
    int getBGContentSize(E_SCROLL_DIR direction) override;
    void ccTouchMoved(Touch* touch) override;  // called when the wheel has turned

    const std::string& text() const { return text_; }

private:
    float width_;
    std::string text_;
    Weak<Label> label_;
};

class CalendarYearItem : public CalendarDayItem {
public:
    CalendarYearItem() : CalendarDayItem(128) {}
};
