/*
 * Builds a layer as large as the window that takes touches from the moment it is added, whether or
 * not anything is drawn on it. The waiting view gets its spinner, text and dimmer from a separate
 * call to show(), after init(). The blocker for a new window uses the same layer without that
 * call, so it stays unseen, and removes itself after a quarter of a second.
 */
#include "ui/kit/IndicatorView.h"

#include "data/codes/texts/Start.h"
#include "data/store/DataManager.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UINode.h"

namespace {

// The timer is set on entering, as a window that has left the screen may have lost it.
class FirstMoment : public IndicatorView {
    void onEnter() override
    {
        constexpr float kUnseen = 0.25f;
        IndicatorView::onEnter();
        scheduleOnce(&FirstMoment::end, kUnseen);
    }
    void end()
    {
        TouchDispatcher::shared().forgetTapOn(this);
        removeFromParent();
    }
};

}  // namespace

bool IndicatorView::init()
{
    if (!Layer::init()) return false;
    setContentSize(UINode::getRealWinsize());
    setTouchEnabled(true);
    return true;
}

void IndicatorView::show()
{
    constexpr float kTurn = 0.7f, kPatience = 1, kFade = 0.4f;
    constexpr uint8_t kDim = 120;
    // The part must start at opacity 0. It stays so for 1 second and then fades in for 0.4
    // seconds, so a short wait shows the spinner alone.
    auto appearLate = [](Node* part, uint8_t opacity) {
        if (part) part->runAction(sequence({delay(kPatience), fadeTo(kFade, opacity)}));
    };
    appearLate(place(this, make<ColorLayer>(kBlack, 0, getContentSize()), {0, 0}, Anchor::kBottomLeft), kDim);
    auto* text = addOutlinedLabel(this, dataManager()->getDefineString(StartText::kJustAMoment),
                                  fromMiddle(0, -80), {}, Anchor::kMiddle);
    if (text) text->setOpacity(0);
    appearLate(text, 255);
    spinner_ = place(this, "loadingWait_img@2x.png", fromMiddle(0, 0), Anchor::kMiddle);
    if (spinner_) spinner_->runAction(forever(rotateBy(kTurn, 360)));
}

void IndicatorView::stopAnimation()
{
    // Only the turning ends; the spinner stays visible and the layer goes on taking touches.
    if (spinner_) spinner_->stopAllActions();
}

void IndicatorView::registerWithTouchDispatcher()
{
    TouchDispatcher::shared().addTargeted(this, TouchPriority::kBeforeWindows, true);
}

void blockFirstMoment(Node* window) { window->addChild(make<FirstMoment>()); }
