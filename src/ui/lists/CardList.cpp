#include "ui/lists/CardList.h"

#include <cmath>

#include "data/store/DataManager.h"

CardList::CardList(SCROLLBAR_POSITION_TYPE kind, int tab, int firstCard)
    : remembered_(kind), tab_(tab), firstCard_(firstCard)
{
    setScrollPoz({0, 16});
    setFollowsAtOnce(true);
}

Point CardList::opening(Point) const
{
    if (firstCard_ >= 0) return {-static_cast<float>(firstCard_) * getScrollWidth(), 0};
    return {dataManager()->getScrollBarPosition(remembered_, tab_).offset, 0};
}

float CardList::barLength() const
{
    constexpr float kShortest = 40;
    return std::max(viewLength() / static_cast<float>(getTotalScreens()), kShortest);
}

void CardList::draw()
{
    kdsAsyncScrollController::draw();
    float way = std::abs(spare());
    ScrollBarPosition now{position(), way > 0 ? position() / way : 0};
    dataManager()->setScrollBarPosition(remembered_, now, tab_);
}
