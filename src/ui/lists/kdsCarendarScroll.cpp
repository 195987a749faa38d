#include "ui/lists/kdsCarendarScroll.h"

namespace {
constexpr float kRow = 37;
constexpr float kFirstChoice = 68, kBehindLastChoice = 113;  // rows outside stay where they stopped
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
    // At its lower end the third row rests on the middle line.
    springTo(position >= 0 && spare() <= 0 ? middleLine(2.5f * kRow) : spare());
    setOldPosX(position);
    return true;
}

void kdsCarendarScroll::ccTouchMoved(Touch* touch) { follow(touch, 0); }
