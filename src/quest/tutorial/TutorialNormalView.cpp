/*
 * Shows the tutorial's messages in a box where the guide slides in and her balloon then fades in.
 * OutView() starts a change of place: balloon out, portrait out, rebuild in doInitial(), portrait
 * in, balloon in, with each movement calling the next one when it ends. A new text at the same
 * place goes through changeMessage() and moves only the balloon. An empty box is a normal state,
 * in which OutView(), InView() and changeMessage() build the parts through doInitial().
 */
#include "quest/tutorial/TutorialNormalView.h"

#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"

namespace {

constexpr float kSeconds = 0.15f, kPortraitWay = 100;
constexpr Point kBalloonWay{40, 0};

struct Place {
    Point base;
    const char* balloon = "tutorial_bgBallon@2x.png";
    Point balloonAt{186, 60};
    float textLeft = 34, textWidth = 610;
};

Place placeOf(TUTORIAL_MESSAGE_LOC_TYPE location)
{
    constexpr const char* kColumn = "tutorial_bgBallonColumn@2x.png";
    constexpr float kColumnText = 196;
    constexpr float kWhole = 880, kShort = 640;  // widths of the guide with the long balloon, the short one
    const float width = UINode::getRealWinsize().width;
    const Point middle = UINode::getCenterPoint() - Point{350, 0};
    const auto shortened = [](Point base) {
        return Place{base, "tutorial_bgBallonShort@2x.png", {186, 60}, 34, 456};
    };
    // At a width of 960 the long balloon fits, and the base lies 350 to the left of the centre.
    // Below 880 the short balloon is used at a fixed x of 132.
    const auto inRow = [&](float y) { return width < kWhole ? shortened({132, y}) : Place{{middle.x, y}}; };
    switch (location) {
        case MessageLocation::kMiddle:
            return inRow(middle.y);
        case MessageLocation::kRaised:
            return inRow(middle.y + 50);
        case MessageLocation::kBottom:
            return inRow(0);
        case MessageLocation::kLeftColumn:
            return {{132, 0}, kColumn, {-28, 276}, 20, kColumnText};
        case MessageLocation::kRaisedColumn:
            return {{132, 95}, kColumn, {-28, 276}, 20, kColumnText};
        case MessageLocation::kRightColumn:
            return {{width - 142, 0}, kColumn, {-10, 276}, 20, kColumnText};
        case MessageLocation::kAboveButtons:
            return inRow(28);
        case MessageLocation::kBesideGoods:
            // Keeps the guide and her balloon inside the right edge. At a width of 960 with the
            // centre at 480, the choice is between 310 and 320, so 310. At 854 with the centre at
            // 427, it is between 257 and 214, so 214.
            return shortened({std::min(middle.x + 180, width - kShort), 0});
        case MessageLocation::kBelowAlbum:
            return inRow(-46);
        default:
            return {};
    }
}

// A step can follow before the message box has finished moving. The new movement replaces the current one.
void replaceAction(Node* node, ActionRef action)
{
    // Stopping an action also drops the callback at the end of its sequence, so an interrupted
    // chain doesn't go on beside the new one.
    node->stopAllActions();
    node->runAction(std::move(action));
}

}  // namespace

bool TutorialNPCView::init()
{
    showFigure("tutorial_lena@2x.png", {"tutorial_lenaSqc", {92, 116}, Anchor::kMiddle}, false);
    return true;
}

void TutorialNormalView::initWithType(NPC_TYPE, TUTORIAL_MESSAGE_LOC_TYPE location, const std::string& text,
                                      bool showNext, bool animate)
{
    location_ = location;
    text_ = text;
    showNext_ = showNext;
    setIsInAnimationNPC(animate);
    setIsOutAnimationNPC(animate);
}

void TutorialNormalView::doInitial()
{
    const Place at = placeOf(location_);
    // The box stands kPortraitWay left of its base, because the portrait then slides that far to
    // the right, from x -88 inside the box to 12.
    setPosition(at.base - Point{kPortraitWay, 0});
    // This also clears moving_, so InView() has to come after it.
    doClose();
    portrait_ = place(this, TutorialNPCView::node(), {-88, 26}, Anchor::kBottomLeft);
    portrait_->eyeAnimationStart();
    portrait_->mouthAnimationStart();

    balloonAt_ = at.balloonAt;
    balloon_ = place(this, pictureOrBlank(at.balloon), balloonAt_ + kBalloonWay, Anchor::kBottomLeft);
    label_ =
        addLabel(balloon_, text_, {Anchor::kLeft, {at.textLeft, 0}},
                 {.size = 22, .width = at.textWidth, .align = Align::Centre, .height = 130}, Anchor::kLeft);
    balloon_->setOpacity(0);
    label_->setOpacity(0);
    InView(getIsInAnimationNPC());
}

void TutorialNormalView::InView(bool withNpc)
{
    // An empty box is built first, and doInitial() then calls back here.
    if (!portrait_) return doInitial();
    moving_ = true;
    movePortrait(kPortraitWay, withNpc, {this, &TutorialNormalView::doMessageBoxShow});
}

void TutorialNormalView::OutView(bool withNpc)
{
    moving_ = withNpc;
    doMessageBoxOut(withNpc ? Call<>(this, &TutorialNormalView::doNpcOut) : Call<>());
}

void TutorialNormalView::changeMessage(bool showNext, const std::string& text)
{
    showNext_ = showNext;
    text_ = text;
    // While the box moves, storing the text is enough, because doMessageBoxShow() reads text_ when
    // the movement ends.
    if (!moving_) doMessageBoxOut({this, &TutorialNormalView::doMessageBoxShow});
}

void TutorialNormalView::endOutView()
{
    if (!portrait_) return;
    portrait_->stopAllActions();
    doMessageBoxOut({this, [this] {
                         movePortrait(-kPortraitWay, true, {this, &TutorialNormalView::doClose});
                     }});
}

void TutorialNormalView::doClose()
{
    moving_ = false;
    removeAllChildren();
    portrait_.reset();
    balloon_.reset();
    label_.reset();
    nextMark_.reset();
}

void TutorialNormalView::movePortrait(float by, bool animate, Call<> then)
{
    if (animate)
        return replaceAction(portrait_, sequence({moveBy(kSeconds, {by, 0}), call(std::move(then))}));
    portrait_->setPosition(portrait_->getPosition() + Point{by, 0});
    then();
}

void TutorialNormalView::doNpcOut()
{
    movePortrait(-kPortraitWay, getIsOutAnimationNPC(), {this, &TutorialNormalView::doInitial});
}

void TutorialNormalView::doMessageBoxShow()
{
    moving_ = false;
    label_->setString(text_);
    replaceAction(balloon_, together({moveTo(kSeconds, balloonAt_), fadeIn(kSeconds)}));
    replaceAction(label_, fadeIn(kSeconds));
    if (nextMark_)
        nextMark_->setVisible(showNext_);
    else if (showNext_)
        nextArrowMake();
}

void TutorialNormalView::doMessageBoxOut(Call<> then)
{
    if (nextMark_) nextMark_->setVisible(false);
    // An empty box is built from the stored text instead, and `then` isn't called.
    if (!balloon_) return doInitial();
    // A slide still running would end in doMessageBoxShow() and bring the balloon back during its
    // fade.
    portrait_->stopAllActions();
    replaceAction(label_, fadeTo(kSeconds, 0));
    replaceAction(balloon_,
                  sequence({together({moveTo(kSeconds, balloonAt_ + kBalloonWay), fadeTo(kSeconds, 0)}),
                            call(std::move(then))}));
}

void TutorialNormalView::nextArrowMake()
{
    // One blink takes 0.15 + 0.25 + 0.15 + 0.25 = 0.8 seconds.
    constexpr float kRest = 0.25f;
    nextMark_ = place(balloon_, "questCutscene_labelNext@2x.png", fromTopRight(50, 74));
    if (nextMark_)
        nextMark_->runAction(
            forever(sequence({fadeOut(kSeconds), delay(kRest), fadeIn(kSeconds), delay(kRest)})));
}
