/*
 * Removes the held tooltip, either at once or after it has drifted and faded away; a tag on the
 * closing action keeps close from starting twice.
 */
#include "hud/bars/TipSlot.h"

#include "ui/kit/Kit.h"

namespace {

constexpr int kClosingTag = 3223;

void stopAll(Node* node)
{
    node->stopAllActions();
    for (auto& child : node->getChildren()) stopAll(child);
}

}  // namespace

void TipSlot::clearForDoubleClick()
{
    if (doubleClick_.isSecond()) remove();
    if (!isOpen()) doubleClick_.opened();
}

bool TipSlot::close(Point drift, float seconds, float fadeSeconds)
{
    Node* tip = get();
    // A tooltip that is already leaving is still held, so only the tagged action tells the two
    // states apart.
    if (!tip || tip->getActionByTag(kClosingTag)) return false;
    stopAll(tip);  // the tooltip may still be fading in
    fadeOutAll(tip, fadeSeconds);
    auto leave = call({tip, [tip] { tip->removeFromParent(); }});
    tip->runAction(sequence({moveBy(seconds, drift), leave}))->setTag(kClosingTag);
    return true;
}

void TipSlot::remove()
{
    discard(tip_);
    tip_.reset();
}
