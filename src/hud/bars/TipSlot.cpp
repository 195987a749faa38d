#include "hud/bars/TipSlot.h"

#include "engine/core/Clock.h"
#include "ui/kit/Kit.h"

namespace {

constexpr int kClosingTag = 3223;

void stopAll(Node* node)
{
    node->stopAllActions();
    for (auto& child : node->getChildren()) stopAll(child);
}

}  // namespace

void TipSlot::hold(Node* tip)
{
    tip_ = tip;
    openedAt_ = Clock::milliseconds();
}

bool TipSlot::isNew() const
{
    constexpr int64_t kDoubleClick = 400;  // ms
    const int64_t age = Clock::milliseconds() - openedAt_;
    return isOpen() && age >= 0 && age < kDoubleClick;
}

bool TipSlot::close(Point drift, float seconds, float fadeSeconds)
{
    Node* tip = get();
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
