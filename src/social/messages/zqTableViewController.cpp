/*
 * Lays out cells in a row or column inside content_ and scrolls by moving that node.
 * layerWithLayers() has to be called first, since the layout decides the direction in which all
 * distances are measured. A touch stops any movement, dragging shifts content_, and the release
 * starts either a throw, run by TimerCallBack(), or a spring back to the nearer end. visit()
 * derives the bar, the stored position and the visible cells from the current offset in each
 * frame, so code that moves content_ needn't update them.
 */
#include "social/messages/zqTableViewController.h"

#include <cmath>

#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "engine/core/Clock.h"
#include "engine/graphics/Renderer.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UIKitScrollBar.h"
#include "ui/kit/UINode.h"
#include "ui/lists/Throw.h"

void zqScrollItem::Doinitial()
{
    if (!cellName_.empty()) ::place(this, cellName_, {0, 0}, Anchor::kBottomLeft);
}

void zqScrollItem::setFrame(const Rect& frame)
{
    setContentSize(frame.size);
    setPosition(frame.origin);
}

// Defined here because the header only declares UIKitScrollBar, whose full type is needed to
// destroy `bar_`.
zqTableViewController::zqTableViewController() = default;
zqTableViewController::~zqTableViewController() = default;

void zqTableViewController::layerWithLayers(Ref<Array> items, const Layout& layout, int remembered)
{
    items_ = std::move(items);
    layout_ = layout;
    remembered_ = remembered;
    // Needs layout_, because place() turns the offset into a point along the scroll direction.
    content_->setPosition(place(dataManager()->getScrollBarPosition(remembered).offset));
    addChild(content_);
    reloadData();
    setTouchEnabled(true);
}

// content_ keeps its position, so the table stays where it was scrolled to while its cells are
// replaced.
void zqTableViewController::reloadData()
{
    content_->removeAllChildren();
    cells_.clear();
    for (int i = 0; items_ && i < items_->count(); ++i) addCell(getSelectedItem(items_->at(i), i));
    addCell(getLastItem());
    // With cells of 86, a gap of 10 and five cells, the length is 5 * 96 = 480. In a view of 400
    // the last offset is then 80.
    contentLength_ = std::floor(pitch() * static_cast<float>(cells_.size()));
    discard(bar_);
    bar_.reset();
    // A table that is shorter than its view gets no bar.
    if (!isEmpty() && lastOffset() >= 0) DoInitScrollPosition();
}

// Places the cell by the number of cells made so far, so an item that was left out leaves no hole.
// The third cell of a vertical table with a pitch of 96 lies 192 below the first; in a horizontal
// one it lies 192 to the right.
void zqTableViewController::addCell(Ref<zqScrollItem> cell)
{
    if (!cell) return;
    const Point way = place(-pitch() * static_cast<float>(cells_.size()));
    cell->setFrame({layout_.firstCell.origin + way, layout_.firstCell.size});
    content_->addChild(cell);
    cells_.emplace_back(cell);
}

Ref<zqScrollItem> zqTableViewController::getSelectedItem(Object*, int)
{
    auto cell = make<zqScrollItem>();
    cell->setCellName(layout_.cellPicture);
    cell->Doinitial();
    return cell;
}

void zqTableViewController::DoInitScrollPosition()
{
    const Size view = layout_.view.size;
    // The bar gets shorter with more items. Nine items in a view of 400 give 400 / 10 * 3 = 120,
    // which leaves the bar a way of 280.
    const float length = lengthOf(view) / static_cast<float>(items_->count() + 1) * 3;
    const float way = lengthOf(view) - length;
    bar_ = make<UIKitScrollBar>();
    if (isVertical())
        bar_->initWithRect({view.width, view.height + 28, way, 0}, {length, 0}, E_SCROLLBAR_DIR::Vertical);
    else
        bar_->initWithRect({layout_.view.minX(), 12, way, 0}, {length, 0}, E_SCROLLBAR_DIR::Horizontal);
    bar_->setFades(layout_.barFades);
    bar_->show();
    addChild(bar_);
}

// ---------------------------------------------------------------- Each frame

void zqTableViewController::visit()
{
    // The share of the way that is scrolled, 0 to 1 between the ends. It is 0 when the content
    // exactly fits, which avoids a division by zero.
    const float part = lastOffset() != 0 ? offset() / std::abs(lastOffset()) : 0;
    if (bar_) bar_->update(isVertical() ? part : -part);
    dataManager()->setScrollBarPosition(remembered_, {offset(), part});
    showCellsInView();

    // The clip area is given in world coordinates, and the push and pop must enclose the drawing
    // of the children.
    Rect clip = worldTransform().apply(layout_.view);
    Renderer::shared().pushClip({clip.origin, {clip.size.width + 4, clip.size.height + 2}});
    Layer::visit();
    Renderer::shared().popClip();
}

// Hides the cells that are out of view, as the buttons of a hidden cell take no touches.
void zqTableViewController::showCellsInView()
{
    const Rect& view = layout_.view;
    for (auto& cell : cells_) {
        const Point corner = cell->getPosition() + content_->getPosition();
        // The corner is the cell's lower left one. With a pitch of 96 and a view from 0 to 400,
        // cells between -96 and 400 stay visible, so those cut by an edge are still drawn.
        cell->setVisible(isVertical() ? corner.y > view.minY() - pitch() && corner.y < view.maxY()
                                      : corner.x > view.minX() - pitch() && corner.x < view.maxX());
    }
}

// ---------------------------------------------------------------- Touches

void zqTableViewController::registerWithTouchDispatcher()
{
    TouchDispatcher::shared().addTargeted(this, TouchPriority::kWindow, false);
}

// Moves by `way` but stops at the ends, so no spring back is needed. Tables that fit in their view
// don't move.
void zqTableViewController::scrollOn(float way)
{
    if (lastOffset() <= 0) return;
    stopMoving();
    content_->setPosition(place(std::clamp(offset() + way, 0.0f, lastOffset())));
    scrollingEnd();
}

// True while the table moves and the distance computed from throw_ exceeds half a pitch, which is
// 48 for a pitch of 96.
bool zqTableViewController::passesBy() const
{
    const bool moves =
        isScheduled(&zqTableViewController::TimerCallBack) || content_->getRunningActionCount() > 0;
    return moves && std::abs(throw_ * latelyThrown(throwStep_)) > pitch() / 2;
}

bool zqTableViewController::ccTouchBegan(Touch*)
{
    stopMoving();
    return true;
}

// Ends a throw or spring back, cancels a pending fade-out of the bar and shows the bar again. It
// also resets what the next throw is computed from.
void zqTableViewController::stopMoving()
{
    lastMove_ = 0;
    touchedAt_ = Clock::now().seconds;
    throwStep_ = 0;
    content_->stopAllActions();
    unschedule(&zqTableViewController::TimerCallBack);
    unschedule(&zqTableViewController::CallBackScrollFadeOut);
    callIf(bar_.get(), &UIKitScrollBar::fadeInScrollBar);
}

void zqTableViewController::ccTouchMoved(Touch* touch)
{
    lastMove_ =
        along(touch->getLocation() - touch->getPreviousLocation()) * UINode::UI_CONTENT_SCALE_FACTOR();
    // Dragging beyond an end is slower: 12 becomes 6. In a vertical table shorter than its view
    // both conditions can hold, and 12 becomes 3.
    if (isVertical() && offset() < 0) lastMove_ /= 2;
    if (isVertical() && offset() > lastOffset()) lastMove_ /= 2;
    content_->setPosition(place(offset() + lastMove_));
}

void zqTableViewController::ccTouchEnded(Touch*)
{
    // A table that is springing back isn't thrown as well.
    if (boundCheck()) return;
    throw_ = throwLength(lastMove_, touchedAt_);
    schedule(&zqTableViewController::TimerCallBack);
}

bool zqTableViewController::boundCheck()
{
    // Exactly at the last offset also counts as an end. For a table that fits in its view this
    // test never holds, so it returns to 0 after each touch.
    if (offset() >= 0 && offset() < lastOffset()) return false;
    unschedule(&zqTableViewController::TimerCallBack);
    content_->stopAllActions();
    const Point end = place(offset() < 0 ? 0 : std::max(lastOffset(), 0.0f));
    content_->runAction(sequence({springBack(end), call({this, &zqTableViewController::scrollingEnd})}));
    return true;
}

void zqTableViewController::TimerCallBack()
{
    if (throwStep_ >= kThrowFrames) {
        unschedule(&zqTableViewController::TimerCallBack);
        return scrollingEnd();
    }
    boundCheck();
    // Each call adds the share of throw_ that belongs to this step, until kThrowFrames steps are
    // done.
    content_->setPosition(place(offset() + throwShare(throwStep_++) * throw_));
}

void zqTableViewController::scrollingEnd()
{
    constexpr float kBarStays = 1;
    scheduleOnce(&zqTableViewController::CallBackScrollFadeOut, kBarStays);
}

void zqTableViewController::CallBackScrollFadeOut() { callIf(bar_.get(), &UIKitScrollBar::fadeOutScrollBar); }
