/*
 * Builds a talking character beyond the screen's edge and slides it into place. Subclasses call
 * speak first, then offer if they need buttons, and showView starts the movement. The parent owns
 * the portrait and the panel; this class holds them weakly and checks them before it animates
 * them.
 */
#include "ui/dialogs/NPCSpeechView.h"

#include "quest/cutscene/CinematicNPCView.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UINode.h"

namespace {
constexpr float kPanelX = -30, kPortraitX = -450;  // relative to the middle of the screen
constexpr float kTime = 0.5f;
}  // namespace

bool NPCSpeechView::init()
{
    if (!Layer::init()) return false;
    setAnchorPoint({0, 0});
    setContentSize(UINode::getRealWinsize());
    setTouchEnabled(true);
    return true;
}

void NPCSpeechView::registerWithTouchDispatcher()
{
    TouchDispatcher::shared().addTargeted(this, TouchPriority::kGuide, true);
}

CinematicNPCView* NPCSpeechView::addPortrait(const std::string& id, NPC_TYPE type, Point at)
{
    auto portrait = CinematicNPCView::node();
    portrait_ = place(this, portrait, at, Anchor::kBottomLeft);
    if (portrait) portrait->initWithNPCId(id, true, type);
    return portrait_;
}

void NPCSpeechView::speak(const Speaker& speaker, const Speech& speech)
{
    constexpr float kBeyondTheEdge = -440, kPanelY = 440;
    addPortrait(speaker.id, speaker.type, {kBeyondTheEdge, 0});

    Ref<Sprite> panel = pictureOrBlank(speech.panel);
    panel_ = place(this, panel, {UINode::getCenterPoint().x + kPanelX, kPanelY});
    addOutlinedLabel(panel, speaker.name, fromTop(46, 32),
                     {.size = 28, .width = 334, .color = Ink::kCream, .height = 32});
    // The label is anchored at the middle of its left side, so half the height is added to keep
    // the top of the box 94 below the panel's top. A height of 140 puts the anchor at 164.
    addLabel(panel, speech.text, fromTop(46, 94 + speech.height / 2),
             {.size = speech.size, .width = speech.width, .height = speech.height}, Anchor::kLeft);
}

Menu* NPCSpeechView::offer(std::vector<Ref<MenuItem>> buttons)
{
    auto menu = make<NpcMenu>(std::move(buttons));
    // Uses the panel unchecked, so speak must have created it.
    panel_->addChild(menu);
    return menu;
}

void NPCSpeechView::showView()
{
    Point middle = UINode::getCenterPoint();
    if (portrait_) portrait_->runAction(easeIn(moveTo(kTime, {middle.x + kPortraitX, 0}), 0.7f));
    if (!panel_) return;
    float top = middle.y + panel_->getContentSize().height / 2;
    // The horizontal position equals the one set in speak, so the panel moves vertically while the
    // portrait comes from the side.
    panel_->runAction(together({fadeIn(kTime), easeIn(moveTo(kTime, {middle.x + kPanelX, top}), kTime)}));
    // The children fade separately from the panel. Buttons offered after this point would miss the
    // fade.
    for (auto& child : panel_->getChildren()) child->runAction(fadeIn(kTime));
}

void NPCSpeechView::eyeAnimationStart()
{
    if (portrait_) portrait_->eyeAnimationStart();
}

void NPCSpeechView::mouthAnimationStart()
{
    if (portrait_) portrait_->mouthAnimationStart();
}

void NPCSpeechView::close()
{
    Ref<NPCSpeechView> alive = this;
    if (portrait_) {
        portrait_->eyeAnimationStop();
        portrait_->mouthAnimationStop();
    }
    // A view that was never added, or is already closed, has nothing to remove, so a repeated call
    // stops here.
    if (!getParent()) return;
    removeAllChildren();
    removeFromParent();
}
