/*
 * Shows records as a horizontal row of cards and makes the cards bit by bit. `initWithLayers`
 * finds the start position and makes the cards around it; the scheduled `loadCells` then adds the
 * others outwards to both ends. The cards from `left_` up to, but not including, `right_` have
 * been handled. While the list is drawn, a changed position is stored in the DataManager, from
 * where a later list with the same memory and slot can take it up.
 */
#include "ui/lists/CardList.h"

#include <cmath>

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"

namespace {
constexpr float kCardGap = 8, kFloor = 30;  // gap between two cards; room below the cards
// Number of cards that are made at once on each side of the start position.
constexpr int kLoadedAtOnce = 4;
}  // namespace

void CardList::initWithLayers(Node* page, const Array* records, const CardRow& row, MakeCard makeCard)
{
    // A copy of the list, so that adding or removing records in the array later doesn't shift the
    // indices that `loadCells` still has to handle.
    records_ = records ? records->snapshot() : std::vector<Ref<Object>>();
    row_ = row;
    makeCard_ = std::move(makeCard);
    page->addChild(this);
    begin(page, E_SCROLL_DIR::Horizontal, true, row.touchPriority);
    setContentSize({viewLength(), dragHeight()});
    setFollowsAtOnce(true);
    setScrollPoz({0, row.barY});
    setScrollHeight(row.card.height);
    setScrollWidth(row.card.width + kCardGap);
    countCells();

    // Scrolling to the right means a negative x: with cards 192 wide and a gap of 8, card 3 is at
    // -600.
    float wanted = row.firstCard >= 0 ? -float(row.firstCard) * getScrollWidth()
                                      : dataManager()->getScrollBarPosition(row.memory, row.slot).offset;
    // `spare()` is cut to 0 because `std::clamp` needs a lower limit that isn't above the upper
    // one.
    setPositionX(std::clamp(wanted, std::min(spare(), 0.0f), 0.0f));
    // Both ends start at the same card, so the range is empty. From card 3 of 10, the four calls
    // below make 3, 2, 4, 1, 5, 0 and 6.
    left_ = right_ = int(std::clamp(-wanted / getScrollWidth(), 0.0f, float(getTotalScreens())));
    // Must come before the loop: if these calls already finish a short list, `loadCells`
    // unschedules itself.
    schedule(&CardList::loadCells);
    for (int i = 0; i < kLoadedAtOnce; ++i) loadCells();
    DoInitScrollPosition();
}

void CardList::countCells()
{
    setTotalScreens(int(records_.size()));
    // Needs the scroll width, so `setScrollWidth` must be called first.
    setContentLength(getScrollWidth() * float(records_.size()) + row_.endMargin);
}

void CardList::loadCells()
{
    if (right_ < getTotalScreens()) addCard(right_++);
    if (left_ > 0) addCard(--left_);
    if (left_ == 0 && right_ == getTotalScreens()) unschedule(&CardList::loadCells);
}

void CardList::addCard(int index)
{
    Ref<ScrollItem> card = makeCard_(records_[size_t(index)]);
    // A record without a card leaves a gap, as the places of the others depend on their index
    // alone.
    if (!card) return;
    card->setItemIndex(index);
    addCell(card, float(index) * getScrollWidth(), index);
    // The touch area is enlarged for a card that is taller than the row.
    setContentSize({viewLength(), std::max(getContentSize().height, kFloor + card->getContentSize().height)});
}

void CardList::remove()
{
    removeScrollBar();
    removeFromParent();
}

void CardList::stopScroll() { stopMoving(); }

float CardList::dragHeight() const { return kFloor + row_.card.height; }

float CardList::barLength() const
{
    constexpr float kShortest = 40;
    // A view of 800 gives a bar of 80 for 10 cards; for 40 cards it would be 20 and is raised to
    // 40.
    return std::max(viewLength() / float(getTotalScreens()), kShortest);
}

void CardList::draw()
{
    ScrollingList::draw();
    if (remembered_ != position()) rememberPosition();
}

void CardList::rememberPosition()
{
    remembered_ = position();
    // At -300 with a `spare()` of -600 the stored ratio is -0.5. If there is nothing to scroll, it
    // is 0, which avoids a division by zero.
    float way = std::abs(spare());
    dataManager()->setScrollBarPosition(row_.memory, {position(), way > 0 ? position() / way : 0}, row_.slot);
}

bool CardList::ccTouchBegan(Touch* touch)
{
    if (!ScrollingList::ccTouchBegan(touch)) return false;
    ClearDetailBtn();
    return true;
}

void CardList::ccTouchMoved(Touch* touch)
{
    // The start of the touch decides, so a drag doesn't change its target halfway. In a fixed row,
    // or above the normal card height, the cards get the movement instead of the list.
    if (!row_.fixed && convertToNodeSpace(touch->getStartLocation()).y <= dragHeight())
        return ScrollingList::ccTouchMoved(touch);
    for (auto& card : cells()) card->ccTouchMoved(touch);
}

CardList* addCards(Node* page, const Array* records, const CardRow& row, CardList::MakeCard makeCard)
{
    auto list = make<CardList>();
    list->initWithLayers(page, records, row, std::move(makeCard));
    return list;
}

int indexOfObject(const Array* objects, int objectId)
{
    // A negative id gives -1, which as `firstCard` makes `initWithLayers` use the remembered
    // position. An id that isn't found gives the number of objects, which as `firstCard` would
    // open the list at its end.
    if (objectId < 0) return -1;
    int index = 0;
    while (index < objects->count() && callIf(objects->at<MapObj>(index), &MapObj::getObjID) != objectId)
        ++index;
    return index;
}
