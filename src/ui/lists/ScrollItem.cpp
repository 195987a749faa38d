/*
 * Gives cells their size and tells a tap from a scroll. The list passes touches on: ccTouchBegan()
 * records a press on the background, movement clears it, and ccTouchEnded() calls tapped() if the
 * press still holds.
 */
#include "ui/lists/ScrollItem.h"

ScrollItem::ScrollItem() { setAnchorPoint({0, 0}); }
ScrollItem::~ScrollItem() = default;

void ScrollItem::initBG()
{
    if (background_) setContentSize(background_->getContentSize());
}

int ScrollItem::getBGContentSize(E_SCROLL_DIR direction)
{
    constexpr int kGap = 8;  // between two cells
    if (!background_) return 0;
    Size size = background_->getContentSize();
    return int(direction == E_SCROLL_DIR::Vertical ? size.height : size.width) + kGap;
}

// ---------------------------------------------------------------- Touches

bool ScrollItem::isOn(const Node* picture, const Touch* touch)
{
    return Rect({}, picture->getContentSize()).contains(picture->convertToNodeSpace(touch->getLocation()));
}

bool ScrollItem::ccTouchBegan(Touch* touch)
{
    if (!background_) return false;
    // A second finger spoils the first one's tap, since moved_ makes isTap() false.
    if (touch->getID() != 0) {
        moved_ = true;
        return false;
    }
    moved_ = false;
    pressed_ = isOn(background_.get(), touch);
    return pressed_;
}

void ScrollItem::ccTouchMoved(Touch*)
{
    if (!moved_) pressed_ = false;
    moved_ = true;
}

void ScrollItem::ccTouchEnded(Touch* touch)
{
    if (touch->getID() != 0) moved_ = false;
    // Read before pressed_ is cleared, so that tapped() runs when the press is already over.
    bool wasTap = isTap() && touch->getID() == 0;
    pressed_ = false;
    if (wasTap) tapped();
}

void ScrollItem::ccTouchCancelled(Touch*) { pressed_ = moved_ = false; }
