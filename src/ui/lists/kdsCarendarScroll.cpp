#include "ui/lists/kdsCarendarScroll.h"

namespace {
constexpr float kRow = 37;
// Rows outside this range don't snap to the middle.
constexpr float kFirstChoice = 68, kBehindLastChoice = 113;
}  // namespace

kdsCarendarScroll::kdsCarendarScroll() { setScrollWidth(kRow); }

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
