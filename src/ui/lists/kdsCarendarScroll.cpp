#include "ui/lists/kdsCarendarScroll.h"

namespace {
constexpr float kRow = 37;
// Rows outside this range don't snap to the middle.
constexpr float kFirstChoice = 68, kBehindLastChoice = 113;
constexpr int kBlankRows = 2;  // at each end
}  // namespace

kdsCarendarScroll::kdsCarendarScroll() { setScrollWidth(kRow); }

void kdsCarendarScroll::scrollOn(float way)
{
    notches_ += way / kMouseNotch;
    const float rows = std::trunc(notches_);
    if (rows == 0) return;
    notches_ -= rows;
    const float first = kBlankRows, last = float(getTotalScreens() - 1 - kBlankRows);
    const float row = std::floor(middleLine(position()) / kRow) - rows;
    ScrollingList::scrollOn(middleLine((std::max(std::min(row, last), first) + 0.5f) * kRow) - position());
}

void kdsCarendarScroll::TimerCallBack()
{
    if (glide()) return;
    unschedule(&ScrollingList::TimerCallBack);
    float row = middleCell().y;
    if (!isVertical() || row < kFirstChoice || row > getContentLength() - kBehindLastChoice) return;
    setPosition(0, middleLine(row + kRow / 2));
}

bool kdsCarendarScroll::boundCheck(float position)
{
    if (spare() <= 0 && position < 0 && position > spare()) return false;
    // When pulled past its lower end, the wheel stops with the third row on the middle line.
    springTo(position >= 0 && spare() <= 0 ? middleLine(2.5f * kRow) : spare());
    setOldPosX(position);
    return true;
}

void kdsCarendarScroll::ccTouchMoved(Touch* touch) { follow(touch, 0); }
