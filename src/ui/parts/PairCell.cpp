/*
 * Passes visibility and touches from the list on to the two halves of a cell. A press starts in
 * ccTouchBegan() on a half's tap area, and endPress() is the one place that ends it, whether by a
 * move, a cancel or a tap.
 */
#include "ui/parts/PairCell.h"

#include "ui/kit/Kit.h"

void PairCell::setHalf(Side side, Ref<CellHalf> half, Point lowerLeft)
{
    discard(halves_[side]);
    halves_[side] = half;
    place(this, half, lowerLeft, Anchor::kBottomLeft);
}

void PairCell::SetItemenable(bool inSight)
{
    SetItemButtonenable(inSight);
    // While the cell is out of sight, seen_ is not touched, so the pictures wait for the first
    // call with `inSight` true and are loaded once.
    if (!inSight || std::exchange(seen_, true)) return;
    for (auto& half : halves_) {
        if (half) half->loadPicture();
    }
}

void PairCell::SetItemButtonenable(bool inSight)
{
    for (auto& half : halves_) {
        if (!half) continue;
        for (auto& child : half->getChildren()) {
            if (auto* menu = as<Menu>(child)) menu->setEnabled(inSight);
        }
    }
}

bool PairCell::ccTouchBegan(Touch* touch)
{
    // Removes the highlight of an earlier press that has not ended yet.
    endPress();
    if (touch->getID() != 0) return false;  // a touch with a second finger is no tap
    for (auto& half : halves_) {
        if (half && half->tapArea() && isOn(half->tapArea(), touch)) pressedHalf_ = half;
    }
    if (pressedHalf_) pressedHalf_->showPressed(true);
    return pressedHalf_ != nullptr;
}

// Any reported movement ends the press, so that scrolling the list is not taken for a tap.
void PairCell::ccTouchMoved(Touch*) { endPress(); }
void PairCell::ccTouchCancelled(Touch*) { endPress(); }

void PairCell::ccTouchEnded(Touch*)
{
    // pressedHalf_ is already null when tapped() runs, and the local reference keeps the half
    // alive during the call.
    if (auto half = endPress()) half->tapped();
}

Ref<CellHalf> PairCell::endPress()
{
    if (pressedHalf_) pressedHalf_->showPressed(false);
    return std::exchange(pressedHalf_, nullptr);
}
