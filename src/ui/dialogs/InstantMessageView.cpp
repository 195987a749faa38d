/*
 * Runs a banner through a cycle of states: Away, Coming, Waiting, Leaving and Away again. Each
 * slide ends in a callback that enters the next state, and a timer starts the way out.
 * initWithMsgInfo fills the banner and must come before show, which adds it to the screen.
 */
#include "ui/dialogs/InstantMessageView.h"

#include "data/codes/texts/Players.h"
#include "data/util/SoundUtil.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr float kWay = 370, kBelowTop = 170, kSlide = 0.3f, kStay = 1;
constexpr float kTextX = 85, kTextWidth = 280, kMargin = 12;
}  // namespace

void InstantMessageView::initWithMsgInfo(Dictionary* message)
{
    shown_ = again_ = false;
    Ref<Sprite> background = pictureOrBlank("notifSide_bg@2x.png");
    place(this, background, {0, 0}, Anchor::kBottomLeft);
    Size size = background->getContentSize();

    float textX = kTextX;
    if (message) {
        auto name = formatText("VillagerItem_%s.png", message->text("VillagerID"));
        if (auto* villager = place(this, name, {96, size.height / 2}, Anchor::kMiddle)) {
            villager->setScale(0.5f);
            // A wide portrait pushes the text to the right, and the text box shrinks to stay
            // inside the banner. At 85 the width is min(280, 370 - 12 - 85) = 273; a portrait that
            // ends at 140 leaves 218.
            textX = std::max(textX, villager->getBoundingBox().maxX());
        }
    } else {
        place(this, "notifSide_iconCapture@2x.png", {50, size.height / 2}, Anchor::kMiddle);
    }
    addOutlinedLabel(
        this, message ? message->text("Message") : localeText(Text::kPhotoSaved), {textX, size.height / 2},
        {.width = std::min(kTextWidth, kWay - kMargin - textX), .height = size.height - 2 * kMargin},
        Anchor::kLeft);
}

void InstantMessageView::show()
{
    state_ = State::Away;
    shown_ = true;
    Size screen = UINode::getRealWinsize();
    setAnchorPoint({0, 0});
    // The left edge starts exactly at the right border of the screen, so the banner is hidden
    // until it slides in by kWay.
    setPosition(screen.width, screen.height - kBelowTop);
    uiManager()->addUIChild(this);
    doShow();
}

void InstantMessageView::slide(float way, void (InstantMessageView::*then)())
{
    runAction(sequence({moveBy(kSlide, {way, 0}), call({this, then})}));
}

void InstantMessageView::doShow()
{
    if (state_ == State::Coming || state_ == State::Waiting) return;
    state_ = State::Coming;
    SoundUtil::playSound("UI_notice_side_open");
    slide(-kWay, &InstantMessageView::arrived);
}

void InstantMessageView::arrived()
{
    state_ = State::Waiting;
    scheduleOnce(&InstantMessageView::doHide, kStay);
    // Asked for only now, so that the next banner can't start before this one has arrived.
    if (again_) uiManager()->againShowMsgView();
}

void InstantMessageView::doHide()
{
    if (state_ == State::Away || state_ == State::Leaving) return;
    state_ = State::Leaving;
    SoundUtil::playSound("UI_notice_side_close");
    slide(kWay, &InstantMessageView::left);
}

void InstantMessageView::left()
{
    // Both the manager and the parent let go of the banner below; this reference keeps it valid
    // until the end.
    Ref<InstantMessageView> alive = this;
    state_ = State::Away;
    uiManager()->removeMsgView(this);
    removeAllChildren();
    removeFromParent();
}
