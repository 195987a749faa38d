/*
 * Moves a strip of cells through a fixed view by changing the list's own position, which normally
 * rests between spare() and 0. begin() ties the list to its host; subclasses then add cells and
 * measure the strip. A touch stops any movement, follow() shifts the strip, and lifting the finger
 * leads either to a spring through boundCheck() or to a throw, which TimerCallBack() plays frame
 * by frame. Cells learn of the movement through markMiddle() and ItemRangeOut().
 */
#include "ui/lists/ScrollingList.h"

#include "engine/core/Clock.h"
#include "engine/input/Menu.h"
#include "engine/scene/Director.h"
#include "ui/kit/UIKitScrollBar.h"
#include "ui/kit/UINode.h"
#include "ui/lists/Throw.h"

namespace {

constexpr int kCellZ = 3;
constexpr float kBarStays = 1;  // seconds for which the scroll bar stays after the list has stopped
// How far a cell may extend above the list before its buttons are disabled.
constexpr float kMayStickOut = 17;
constexpr float kMiddleGap = 8;  // the gap between two cells counts as part of the lower one

// What is under a point of the window: a list, null for a button that covers the window, or nothing of both.
std::optional<Scrollable*> listBelow(Node* node, Point inWorld)
{
    if (!node->isVisible()) return {};
    auto children = node->getChildren();
    // Goes from the last child to the first and tries children before their parent. A null result
    // counts as found, so a list behind a button that covers the window isn't reached.
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if (auto found = listBelow(*child, inWorld)) return found;
    }
    if (auto* list = as<Scrollable>(node); list && as<Layer>(node)->isTouchEnabled() && list->covers(inWorld))
        return list;
    if (!as<MenuItem>(node)) return {};
    const Size window = Director::shared().getWinSize(), size = node->getContentSize();
    const Point low = node->convertToWorldSpace({0, 0}),
                high = node->convertToWorldSpace({size.width, size.height});
    const bool dims = low.x <= 0 && low.y <= 0 && high.x >= window.width && high.y >= window.height;
    return dims ? std::optional<Scrollable*>(nullptr) : std::nullopt;
}

}  // namespace

ScrollingList::ScrollingList() { setAnchorPoint({0, 0}); }
ScrollingList::~ScrollingList() = default;

// ---------------------------------------------------------------- Cells

void ScrollingList::begin(Node* host, E_SCROLL_DIR direction, bool bar, int priority)
{
    removeCells();
    host_ = host;
    direction_ = direction;
    wantsBar_ = bar;
    priority_ = priority;
    setScrollHeight(0);
    // The host needs its size before this, because the view's length is copied here and doesn't
    // follow later changes.
    setContentSize(host->getContentSize());
    viewLength_ = isVertical() ? host->getContentSize().height : host->getContentSize().width;
    contentLength_ = 0;
    setTouchEnabled(false);  // registers the list again with its new priority
    setTouchEnabled(true);
}

void ScrollingList::addCell(Ref<ScrollItem> cell, float at, int tag)
{
    cell->removeFromParent(false);
    cell->setPosition(place(at));
    addChild(cell, kCellZ, tag);
    cells_.push_back(std::move(cell));
}

void ScrollingList::removeCells()
{
    for (auto& cell : std::exchange(cells_, {})) removeChild(cell.get(), false);
}

bool ScrollingList::ClearDetailBtn(const ScrollItem* except)
{
    // Stops at the first cell that folds its panel, so one call closes one panel at most.
    return std::ranges::any_of(cells_,
                               [&](auto& cell) { return cell.get() != except && cell->foldDetail(); });
}

void ScrollingList::ItemRangeOut()
{
    for (auto& cell : cells_) updateInView(cell.get());
}

void ScrollingList::updateInView(ScrollItem* cell)
{
    if (!isVertical()) return;
    float bottom = -getPosition().y, top = bottom + getContentSize().height;
    float low = cell->getPosition().y, height = float(cell->getBGContentSize(direction_));
    // With the strip at −300 in a view of 470, 300 to 770 is visible. A cell from 700 to 828
    // sticks out by 58, so its buttons go off; its middle, 764, is still below the top, so
    // SetItemenable() isn't called.
    bool isIn = low + height >= bottom && low + height - kMayStickOut <= top;
    if (isIn || top < low + height / 2) cell->SetItemenable(isIn);
    cell->SetItemButtonenable(isIn);
}

void ScrollingList::markMiddle(float line)
{
    middleCell_ = {-1, -1};
    for (auto& cell : cells_) {
        float low = cell->getPosition().y;
        bool isMiddle = isVertical() && marksMiddle_ && low <= line &&
                        line < low + cell->getContentSize().height + kMiddleGap;
        if (isMiddle) middleCell_ = cell->getPosition();
        cell->setIsMid(isMiddle);
        cell->ccTouchMoved(nullptr);
    }
}

// ---------------------------------------------------------------- Place

Scrollable* ScrollingList::at(Point inWorld)
{
    Node* scene = Director::shared().getRunningScene();
    return scene ? listBelow(scene, inWorld).value_or(nullptr) : nullptr;
}

void ScrollingList::scrollOn(float way)
{
    if (spare() >= 0 || held_) return;
    stopMoving();
    unschedule(&ScrollingList::CallBackScrollFadeOut);
    if (bar_) bar_->fadeInScrollBar();
    // The clamp needs spare() below 0, which the first check ensures. From −50, a way of 90 in a
    // vertical list ends at 0, not at 40.
    setScrollPosition(place(std::clamp(position() + (isVertical() ? way : -way), spare(), 0.0f)));
    ItemRangeOut();
    scheduleOnce(&ScrollingList::CallBackScrollFadeOut, kBarStays);
}

void ScrollingList::setScrollPosition(Point position)
{
    setPosition(position);
    markMiddle(middleLine(along(position)));
}

void ScrollingList::VerticalInit(float offset)
{
    if (!isVertical()) return;
    // With an offset of 1000 and a strip that has grown to 1500, the position is −500: the upper
    // 1000 units of the strip end at the view's lower edge.
    setPosition(0, (offset == 0 ? viewLength_ : offset) - contentLength_);
    ItemRangeOut();
}

void ScrollingList::showCell(size_t index)
{
    if (index >= cells_.size()) return;
    const float low = along(cells_[index]->getPosition());
    const float high = low + float(cells_[index]->getBGContentSize(direction_));
    // In a view of 400 at position 0, a cell from 700 to 828 gives −428, which puts its upper end
    // at the view's edge. For a cell longer than the view max() wins and shows its lower or left
    // end.
    setScrollPosition(place(std::max(std::min(position(), viewLength_ - high), -low)));
    ItemRangeOut();
}

bool ScrollingList::boundCheck(float position)
{
    bool isShort = spare() > 0;
    // With spare() at −600, −200 returns false, 30 springs to lowerRest() and −700 springs to
    // −600. A position exactly on an end springs too. A vertical strip shorter than the view rests
    // at spare(), which aligns it with the top.
    if (position >= 0 || isShort) {
        springTo(isVertical() && isShort ? spare() : lowerRest());
        if (!isVertical()) pull_ = Pull::None;
    } else if (position > spare()) {
        return false;
    } else {
        springTo(spare());
    }
    setOldPosX(position);
    return true;
}

void ScrollingList::springTo(float position)
{
    stopMoving();
    springEnd_ = position;
    setIsScrolling(true);
    runAction(sequence({springBack(place(position)), call({this, &ScrollingList::scrollingEnd})}));
}

void ScrollingList::scrollingEnd()
{
    markMiddle(middleLine(springEnd_));
    ItemRangeOut();
    scheduleOnce(&ScrollingList::CallBackScrollFadeOut, kBarStays);
    setIsScrolling(false);
}

void ScrollingList::stopMoving()
{
    stopAllActions();
    unschedule(&ScrollingList::TimerCallBack);
    // A spring that is cut short never reaches scrollingEnd(), so the flag is cleared here.
    setIsScrolling(false);
}

bool ScrollingList::passesBy() const
{
    const bool moves = isScheduled(&ScrollingList::TimerCallBack) || getIsScrolling();
    return moves && std::abs(throw_ * latelyThrown(throwStep_)) > getScrollWidth() / 2;
}

bool ScrollingList::glide()
{
    if (throwStep_ >= kThrowFrames) return false;
    // Past an end this starts the spring and unschedules TimerCallBack(), so the step below is
    // then the throw's last.
    boundCheck(position());
    setPosition(place(position() + throwShare(throwStep_++) * throw_));
    markMiddle(middleLine(position()));
    return true;
}

void ScrollingList::TimerCallBack()
{
    if (!glide()) {
        unschedule(&ScrollingList::TimerCallBack);
        CallBackScrollFadeOut();
    }
    ItemRangeOut();
}

// ---------------------------------------------------------------- Bar

void ScrollingList::DoInitScrollPosition()
{
    if (spare() >= 0 || !wantsBar_ || !host_) return removeScrollBar();
    if (!bar_) {
        bar_ = make<UIKitScrollBar>();
        // As a child of the host the bar stays in place while the strip moves. By default a strip
        // of 1000 in a view of 400 gets a bar of 160, which leaves it a way of 240.
        host_->addChild(bar_);
    }
    float length = barLength();
    Size way{viewLength_ - length, UINode::getWinsize().height};
    if (isVertical())
        bar_->initWithRect(Rect({host_->getContentSize().width, viewLength_}, way), {length, 0},
                           E_SCROLLBAR_DIR::Vertical);
    else
        bar_->initWithRect(Rect(barOrigin_, way), {length, 0}, E_SCROLLBAR_DIR::Horizontal);
    bar_->show();
}

void ScrollingList::removeScrollBar()
{
    if (bar_) bar_->removeFromParent();
    bar_.reset();
}

void ScrollingList::CallBackScrollFadeOut()
{
    if (bar_) bar_->fadeOutScrollBar();
}

// ---------------------------------------------------------------- Drawing

void ScrollingList::draw()
{
    // Past this line spare() is negative, so the division can't be by 0. At −150 with spare() at
    // −600, part is 0.25, and the bar gets 0.75 if vertical, −0.25 if horizontal.
    if (!bar_ || spare() >= 0 || !isWhole()) return;
    float part = position() / spare();  // 0 when the list shows its lower or left end
    bar_->update(isVertical() ? 1 - part : -part);
}

bool ScrollingList::isInSight(ScrollItem* cell) const
{
    Size size = cell->getContentSize();
    float length =
        std::max(isVertical() ? size.height : size.width, float(cell->getBGContentSize(direction_)));
    float start = along(cell->getPosition()) + position();
    return start < viewLength_ && start + length > 0;
}

void ScrollingList::visit()
{
    if (!isVisible()) return;
    for (auto& cell : cells_) {
        bool isSeen = isInSight(cell.get());
        if (cell->isVisible() != isSeen) cell->setVisible(isSeen);  // hidden cells get no touches either
    }
    Layer::visit();
}

// ---------------------------------------------------------------- Finger

void ScrollingList::registerWithTouchDispatcher()
{
    TouchDispatcher::shared().addTargeted(this, priority_, true);
}

bool ScrollingList::covers(Point inWorld) const
{
    // Measured in the host's space, since the list's own space moves with the strip.
    return host_ && Rect({}, getContentSize()).contains(host_->convertToNodeSpace(inWorld));
}

bool ScrollingList::ccTouchBegan(Touch* touch)
{
    if (!covers(touch->getLocation())) return false;
    if (touch->getID() == 0) held_ = true;
    // Must be asked before stopMoving() and the reset of throwStep_, which wipe out what
    // passesBy() looks at.
    const bool stopsThrow = passesBy();
    stopMoving();
    unschedule(&ScrollingList::CallBackScrollFadeOut);
    if (bar_) bar_->fadeInScrollBar();
    lastMove_ = {};
    throwStep_ = 0;
    touchedAt_ = Clock::now().seconds;
    if (stopsThrow) return true;  // the cell under the finger has only just come there
    // Loops over a copy, so that a cell's handler may change cells_.
    for (auto& cell : std::vector(cells_)) cell->ccTouchBegan(touch);
    return true;
}

void ScrollingList::ccTouchMoved(Touch* touch)
{
    for (auto& cell : std::vector(cells_)) cell->ccTouchMoved(touch);
    if (touch->getID() != 0) return;
    follow(touch, getScrollWidth());
    ItemRangeOut();
}

void ScrollingList::follow(const Touch* touch, float before)
{
    Point move = touch->getLocation() - touch->getPreviousLocation();
    float from = position(),
          way = along(followsAtOnce_ ? move : lastMove_) * UINode::UI_CONTENT_SCALE_FACTOR();
    if (from > 0 || from <= spare()) way /= 2;
    markMiddle(middleLine(from) - before);
    // Stored only after the way is computed, so by default the strip lags one event behind: moves
    // of 5 and then 8 shift it by 0 and then 5, before scaling. Past an end it goes half as far.
    lastMove_ = move;
    pull_ = pullAt(from);
    setPosition(place(from + way));
}

ScrollingList::Pull ScrollingList::pullAt(float position) const
{
    if (spare() >= 0) return Pull::None;
    // A vertical list is pulled above 0, a horizontal one below spare(): −350 with spare() at −200
    // is 150 beyond, which is Full for cells of 100. Exactly one cell beyond is Short in a
    // vertical list but Full in a horizontal one.
    float beyond = isVertical() ? position : spare() - position;
    if (isVertical() ? beyond <= 0 : beyond < 0) return Pull::None;
    bool isFull = isVertical() ? beyond > getScrollWidth() : beyond >= getScrollWidth();
    return isFull ? Pull::Full : Pull::Short;
}

void ScrollingList::ccTouchEnded(Touch* touch)
{
    if (touch->getID() == 0) held_ = false;
    // The list may have slid away under the finger.
    const auto end = covers(touch->getLocation()) ? &ScrollItem::ccTouchEnded : &ScrollItem::ccTouchCancelled;
    for (auto& cell : std::vector(cells_)) (cell.get()->*end)(touch);
    if (held_) return;  // the first finger still holds the list
    throw_ = throwLength(along(lastMove_), touchedAt_);
    if (followsAtOnce_) throw_ *= UINode::UI_CONTENT_SCALE_FACTOR();
    // The throw starts only if the strip is between its ends; otherwise boundCheck() has already
    // started the spring.
    if (!boundCheck(position())) schedule(&ScrollingList::TimerCallBack);
}

void ScrollingList::ccTouchCancelled(Touch* touch)
{
    if (touch->getID() == 0) held_ = false;
    for (auto& cell : std::vector(cells_)) cell->ccTouchCancelled(touch);
    if (!held_) boundCheck(position());
}
