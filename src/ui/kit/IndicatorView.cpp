#include "ui/kit/IndicatorView.h"

#include "ui/kit/Kit.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UINode.h"

bool IndicatorView::init()
{
    if (!Layer::init()) return false;
    setContentSize(UINode::getRealWinsize());
    setTouchEnabled(true);
    return true;
}

void IndicatorView::show()
{
    constexpr float kTurn = 0.7f;
    spinner_ = place(this, "loadingWait_img@2x.png", fromMiddle(0, 0), Anchor::kMiddle);
    if (spinner_) spinner_->runAction(forever(rotateBy(kTurn, 360)));
}

void IndicatorView::stopAnimation()
{
    if (spinner_) spinner_->stopAllActions();
}

void IndicatorView::registerWithTouchDispatcher()
{
    TouchDispatcher::shared().addTargeted(this, TouchPriority::kBeforeWindows, true);
}
