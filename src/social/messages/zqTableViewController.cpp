#include "social/messages/zqTableViewController.h"

#include <cmath>

#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "engine/graphics/Renderer.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UIKitScrollBar.h"
#include "ui/kit/UINode.h"
#include "ui/lists/Throw.h"

zqTableViewController::zqTableViewController() = default;
zqTableViewController::~zqTableViewController() = default;

void zqTableViewController::layerWithLayers(std::vector<Ref<Node>> rows, int items, const Layout& layout,
                                            int remembered)
{
    rows_ = std::move(rows);
    layout_ = layout;
    remembered_ = remembered;
    const float pitch = layout.firstRow.size.height + layout.gap;
    Point at = layout.firstRow.origin;
    for (auto& row : rows_) {
        place(content_, row, at, Anchor::kBottomLeft);
        at.y -= pitch;
    }
    contentLength_ = std::floor(pitch * static_cast<float>(rows_.size()));
    content_->setPositionY(dataManager()->getScrollBarPosition(remembered).offset);
    addChild(content_);
    if (lastOffset() >= 0) DoInitScrollPosition(items);
    setTouchEnabled(true);
}

void zqTableViewController::DoInitScrollPosition(int items)
{
    const Size view = layout_.view.size;
    const float length = view.height / static_cast<float>(items + 1) * 3;
    bar_ = make<UIKitScrollBar>();
    bar_->initWithRect({view.width, view.height + 28, view.height - length, 0}, {length, 0},
                       E_SCROLLBAR_DIR::Vertical);
    bar_->show();
    addChild(bar_);
}

// ---------------------------------------------------------------- Each frame

void zqTableViewController::visit()
{
    const float part = lastOffset() != 0 ? offset() / std::abs(lastOffset()) : 0;
    if (bar_) bar_->update(part);
    dataManager()->setScrollBarPosition(remembered_, {offset(), part});
    showRowsInView();

    Rect clip = worldTransform().apply(layout_.view);
    Renderer::shared().pushClip({clip.origin, {clip.size.width + 4, clip.size.height + 2}});
    Layer::visit();
    Renderer::shared().popClip();
}

// A hidden row's buttons take no touches.
void zqTableViewController::showRowsInView()
{
    const float pitch = layout_.firstRow.size.height + layout_.gap;
    for (auto& row : rows_) {
        const float bottom = row->getPosition().y + offset();
        row->setVisible(bottom > layout_.view.minY() - pitch && bottom < layout_.view.maxY());
    }
}

// ---------------------------------------------------------------- The finger

void zqTableViewController::registerWithTouchDispatcher()
{
    TouchDispatcher::shared().addTargeted(this, TouchPriority::kWindow, false);
}

bool zqTableViewController::ccTouchBegan(Touch*)
{
    lastMove_ = 0;
    touchedAt_ = Clock::now().seconds;
    throwStep_ = 0;
    content_->stopAllActions();
    unschedule(&zqTableViewController::TimerCallBack);
    return true;
}

void zqTableViewController::ccTouchMoved(Touch* touch)
{
    lastMove_ = (touch->getLocation() - touch->getPreviousLocation()).y * UINode::UI_CONTENT_SCALE_FACTOR();
    if (offset() < 0) lastMove_ /= 2;
    if (offset() > lastOffset()) lastMove_ /= 2;
    content_->setPositionY(offset() + lastMove_);
}

void zqTableViewController::ccTouchEnded(Touch*)
{
    if (boundCheck()) return;
    throw_ = throwLength(lastMove_, touchedAt_);
    schedule(&zqTableViewController::TimerCallBack);
}

bool zqTableViewController::boundCheck()
{
    if (offset() >= 0 && offset() < lastOffset()) return false;
    unschedule(&zqTableViewController::TimerCallBack);
    content_->stopAllActions();
    content_->runAction(springBack({0, offset() < 0 ? 0 : std::max(lastOffset(), 0.0f)}));
    return true;
}

void zqTableViewController::TimerCallBack()
{
    if (throwStep_ >= kThrowFrames) return unschedule(&zqTableViewController::TimerCallBack);
    boundCheck();
    content_->setPositionY(offset() + throwShare(throwStep_++) * throw_);
}
