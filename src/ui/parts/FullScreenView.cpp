/*
 * Lays out a window as large as the screen and takes it down again. build places the background,
 * the title, the close button and, if wanted, the balances, to which the update methods pass their
 * calls. newPage swaps the contents below the tabs without touching that frame. ownsSpinner_ makes
 * sure that the spinner is closed once, by afterLoad or by DoRelease.
 */
#include "ui/parts/FullScreenView.h"

#include "engine/core/CallIf.h"
#include "hud/bars/UISubUserStatePanel.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

// Defined here because the header only declares UISubUserStatePanel, while destroying the Ref to
// it needs the full type.
FullScreenView::FullScreenView() = default;
FullScreenView::~FullScreenView() = default;

Tab FullScreenView::topTab(const std::string& name, float x, int tag)
{
    return {formatText("%s@2x.png", name), formatText("%s_on@2x.png", name), {x, kTabTop}, tag};
}

void FullScreenView::build(const Frame& frame)
{
    constexpr int kWallZ = -1, kCloseZ = 4;
    constexpr float kCloseTop = 540;
    Size screen = UINode::getRealWinsize();
    setAnchorPoint(Anchor::kBottomLeft);
    setContentSize(screen);

    float top = 0;
    // Stretches only the width, so the heights can be summed for the title: a wall of 500 and a
    // floor of 140 put it at 640 plus titleLift.
    auto stretch = [&](const char* name, Spot at, Point anchor) {
        Sprite* part = place(this, name, at, anchor, kWallZ);
        if (!part) return;
        part->setScaleX(screen.width / part->getContentSize().width);
        top += part->getContentSize().height;
    };
    if (frame.floor) {
        stretch(frame.wall, fromTop(0, 0), Anchor::kTopLeft);
        stretch(frame.floor, {0, 0}, Anchor::kBottomLeft);
    } else {
        stretch(frame.wall, {0, 0}, Anchor::kBottomLeft);
    }
    place(this, frame.title, {0, top + frame.titleLift}, Anchor::kTopLeft, kWallZ);
    close_ = addCloseButton(this, this, {screen.width - frame.closeFromRight, kCloseTop},
                            &FullScreenView::DoCloseButton, Anchor::kTopLeft, kCloseZ);
    if (close_) close_->setTag(frame.closeTag);
    if (frame.purse) purse_ = UISubUserStatePanel::addTo(this);
}

void FullScreenView::DoRelease()
{
    // Leaving the parent may drop the last reference, but ownsSpinner_ is still read afterwards.
    Ref<Node> alive = this;
    removeAllChildren();
    removeFromParent();
    // If the window closes before afterLoad runs, the spinner must be closed here.
    if (std::exchange(ownsSpinner_, false)) uiManager()->closeIndicatorView();
}

void FullScreenView::closeSpinnerSoon()
{
    ownsSpinner_ = true;
    scheduleOnce(&FullScreenView::afterLoad, 0.1f);
}

void FullScreenView::afterLoad()
{
    ownsSpinner_ = false;
    uiManager()->closeIndicatorView();
}

Node* FullScreenView::newPage(int z) { return replacePage(this, page_, z); }

void FullScreenView::updateUserGoldPanel() { callIf(purse_.get(), &UISubUserStatePanel::GoldUpdate); }
void FullScreenView::updateUserCashPanel() { callIf(purse_.get(), &UISubUserStatePanel::CashUpdate); }
void FullScreenView::updateUserSocialPanel() { callIf(purse_.get(), &UISubUserStatePanel::SocialUpdate); }
void FullScreenView::UpdateuserStatePanel() { callIf(purse_.get(), &UISubUserStatePanel::updateAll); }

Node* replacePage(Node* window, Weak<Node>& page, int z)
{
    // The window owns the page and `page` is only weak, so the old node must be removed before the
    // variable is reassigned.
    discard(page);
    auto fresh = make<Node>();
    fresh->setContentSize(UINode::getRealWinsize());
    page = place(window, fresh, {0, 0}, Anchor::kBottomLeft, z);
    return fresh;
}
