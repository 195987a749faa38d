/*
 * Draws a row of the birthday wheel as one centred text, which turns black and larger while the
 * row is in the middle.
 */
#include "social/profile/CalendarItems.h"

#include "ui/kit/Kit.h"

namespace {
constexpr float kHeight = 29;
constexpr int kPitch = 37;
constexpr Color kPale{189, 189, 189};
}  // namespace

bool CalendarDayItem::setIteminfo(Dictionary* record)
{
    // A missing record or the value "-1" gives a blank row, which still takes up its place in the
    // wheel.
    text_ = record && record->view("value") != "-1" ? record->text("value") : "";
    initBG();
    return true;
}

void CalendarDayItem::initBG()
{
    removeAllChildren();
    setContentSize({width_, kHeight});
    label_ = addLabel(this, text_, {width_ / 2, 4}, {28, width_, Align::Centre, kPale, 28}, Anchor::kBottom);
}

int CalendarDayItem::getBGContentSize(E_SCROLL_DIR) { return kPitch; }

void CalendarDayItem::ccTouchMoved(Touch*)
{
    if (!label_) return;
    label_->setScale(getMid() ? 1.15f : 1);
    label_->setColor(getMid() ? kBlack : kPale);
}
