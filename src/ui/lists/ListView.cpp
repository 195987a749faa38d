/*
 * Shows one list at a time, clipped to the window's rectangle, and updates the shades on each
 * visit, even while the window is hidden.
 */
#include "ui/lists/ListView.h"

#include "engine/graphics/Renderer.h"

void ListView::show(Ref<ScrollingList> list)
{
    if (list_) {
        // The bar is a child of the list's host, so removing the list alone would leave it behind.
        list_->removeScrollBar();
        removeChild(list_.get());
    }
    list_ = std::move(list);
    list_->setPosition(0, 0);
    addChild(list_);
}

void ListView::setShades(Node* before, Node* behind)
{
    shadeBefore_ = before;
    shadeBehind_ = behind;
}

void ListView::visit()
{
    if (shadeBefore_) shadeBefore_->setVisible(isVisible() && list_ && list_->hasMoreBefore());
    if (shadeBehind_) shadeBehind_->setVisible(isVisible() && list_ && list_->hasMoreBehind());
    if (!isVisible()) return;
    Renderer::shared().pushClip(worldTransform().apply(Rect({}, getContentSize())));
    Layer::visit();
    Renderer::shared().popClip();
}
