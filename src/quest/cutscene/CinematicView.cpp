/*
 * Plays a quest's scene as a chain: nextAction takes a step from CinematicScene and starts its
 * animation, whose end calls nextAction again. A spoken line interrupts the chain; it sets ready_
 * after its fade, and the next tap goes on. Between steps, sides_ remembers the portrait and
 * balloon of the left and right character. When the steps run out or the player skips, doClose
 * rewinds the scene, records it as seen and hands over to UIManager.
 */
#include "quest/cutscene/CinematicView.h"

#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "quest/cutscene/CinematicNPCView.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kSkipZ = 100;
constexpr float kWalk = 0.3f, kFade = 0.2f, kBalloonRise = 28, kPortraitY = 30;

struct Stage {
    float hiddenX, standingX, balloonX;
    const char* balloon;
};

// Portraits and balloons are placed by their lower left corner. With a middle of 480, the left
// portrait stands at 46 and its balloon at 28, the right ones at 488 and 242. A hidden right
// portrait starts exactly at the screen's right edge.
Stage stageOf(CS_POSITION position)
{
    float middle = UINode::getCenterPoint().x;
    if (position == csLeft) return {-500, middle - 434, middle - 452, "questCutscene_ballonBg_L@2x.png"};
    return {UINode::getRealWinsize().width, middle + 8, middle - 238, "questCutscene_ballonBg_R@2x.png"};
}

}  // namespace

void CinematicView::initWithQuest(THQuest* quest)
{
    quest_ = quest;
    setContentSize(UINode::getRealWinsize());
    setTouchEnabled(true);
    addButton(
        this, this,
        {"questCutscene_btnSkip", fromTopRight(18, 48), &CinematicView::DoSkipButton, Anchor::kTopRight},
        kSkipZ);
    addLetterbox();
}

void CinematicView::addLetterbox()
{
    constexpr float kOpening = 0.5f, kClosedScale = 11;
    for (Point corner : {Anchor::kTopLeft, Anchor::kBottomLeft}) {
        auto* bar = place(this, "questCutscene_cinemaline@2x.png", Spot(corner, {}), corner);
        if (!bar) continue;
        // The bars are stretched to the full width and shrink from 11 times their height to their
        // normal one.
        float across = getContentSize().width / bar->getContentSize().width;
        bar->setScale(across, kClosedScale);
        bar->runAction(scaleTo(kOpening, across, 1));
    }
    // Starts the chain once the bars are open, so initWithQuest is all it takes to play the scene.
    runAction(sequence({delay(kOpening), call({this, &CinematicView::nextAction})}));
}

CinematicScene* CinematicView::scene() const
{
    // Plays only the first scene of a quest. Null without a quest or scenes, which makes
    // nextAction close the view.
    return quest_ && quest_->hasScenes() ? quest_->getCinematicScenes().front().get() : nullptr;
}

void CinematicView::nextAction()
{
    // Blocks taps while a step is animated; otherwise a tap would start the next step too early.
    ready_ = false;
    Ref<CinematicAction> action = callIf(scene(), &CinematicScene::getNext);
    if (!action) return doClose();
    switch (action->getCsAction()) {
        case csEnter:
            return inAction(*action);
        case csLeave:
            return outAction(*action);
        default:
            return scriptAction(*action);
    }
}

void CinematicView::inAction(const CinematicAction& action)
{
    Side& side = sides_[action.getCsPosition()];
    Stage stage = stageOf(action.getCsPosition());
    // A character may enter on a side that is still taken, so the old portrait goes first.
    discard(side.portrait);
    auto portrait = CinematicNPCView::node();
    portrait->initWithNPCId(action.getNPCName(), action.getCsPosition() == csLeft);
    side.portrait = place(this, portrait, {stage.hiddenX, kPortraitY}, Anchor::kBottomLeft);
    portrait->runAction(sequence({moveTo(kWalk, {stage.standingX, kPortraitY}),
                                  call({portrait.get(), &CinematicNPCView::eyeAnimationStart}),
                                  call({this, &CinematicView::nextAction})}));
}

void CinematicView::outAction(const CinematicAction& action)
{
    for (Side& side : sides_) {
        removeBalloon(side);
        if (side.portrait) side.portrait->mouthAnimationStop();
    }
    // The side is free at once, so later steps can't address a portrait that is walking off.
    CinematicNPCView* leaving = std::exchange(sides_[action.getCsPosition()].portrait, nullptr);
    // With nobody on this side there is no animation to continue the chain, so it must go on here.
    if (!leaving) return nextAction();
    leaving->runAction(sequence({moveTo(kWalk, {stageOf(action.getCsPosition()).hiddenX, kPortraitY}),
                                 call({this, [this, leaving] {
                                           leaving->removeFromParent();
                                           nextAction();
                                       }})}));
}

void CinematicView::scriptAction(const CinematicAction& action)
{
    Side& speaker = sides_[action.getCsPosition()];
    Side& listener = sides_[action.getCsPosition() == csLeft ? csRight : csLeft];
    removeBalloon(listener);
    // When the same side speaks again, its balloon stays up and just the text is replaced.
    if (speaker.balloon)
        speaker.balloon->removeAllChildren();
    else
        speaker.balloon = raiseBalloon(action.getCsPosition());

    if (speaker.portrait) {
        speaker.portrait->setGray(false);
        speaker.portrait->mouthAnimationStart();
    }
    if (listener.portrait) {
        listener.portrait->setGray(true);
        listener.portrait->mouthAnimationStop();
    }
    writeLine(speaker.balloon, action);
    // Taps count from the moment the new text has faded in.
    runAction(sequence({delay(kFade), call({this, [this] { ready_ = true; }})}));
}

Sprite* CinematicView::raiseBalloon(CS_POSITION position)
{
    constexpr int kOverPortraitsZ = 1;
    Stage stage = stageOf(position);
    Ref<Sprite> balloon = pictureOrBlank(stage.balloon);
    balloon->setOpacity(0);
    balloon->runAction(together({moveBy(kFade, {0, kBalloonRise}), fadeIn(kFade)}));
    // A balloon 700 wide that should stand at 242 on a screen 900 wide is moved to 900 - 700 =
    // 200. If it is wider than the screen, this is negative and the balloon starts at 0.
    float rightmost = getContentSize().width - balloon->getContentSize().width;
    // Keeps the balloon on a narrow screen, which would cut off its text
    float x = std::max(std::min(stage.balloonX, rightmost), 0.0f);
    return place(this, balloon, {x, 8}, Anchor::kBottomLeft, kOverPortraitsZ);
}

void CinematicView::writeLine(Sprite* balloon, const CinematicAction& action)
{
    constexpr float kBlink = 0.5f;
    addOutlinedLabel(balloon, action.getGlobalNPCName(), fromTop(26, 42),
                     {.size = 28, .width = 200, .color = Ink::kCream, .height = 32});
    addLabel(balloon, action.getText(), fromTop(26, 84), {.size = 22, .width = 594, .color = {85, 56, 66}});
    // Runs before the mark is added, so this fade doesn't mix with the mark's endless blinking.
    for (auto& text : balloon->getChildren()) fadeInAll(text, kFade);
    if (auto* mark =
            place(balloon, "questCutscene_labelNext@2x.png", fromBottomRight(28, 30), Anchor::kBottomRight))
        mark->runAction(forever(sequence({fadeOut(kBlink), fadeIn(kBlink)})));
}

void CinematicView::removeBalloon(Side& side)
{
    // Forgotten before it sinks, so that a new line on this side raises a fresh balloon.
    Sprite* balloon = std::exchange(side.balloon, nullptr);
    if (!balloon) return;
    // Ends the mark's endless blinking, which would work against the fade-out.
    for (auto& child : balloon->getChildren()) child->stopAllActions();
    fadeOutAll(balloon, kFade);
    balloon->runAction(sequence(
        {moveBy(kFade, {0, -kBalloonRise}), callWithNode([](Node* sunk) { sunk->removeFromParent(); })}));
}

void CinematicView::ccTouchEnded(Touch*)
{
    if (!ready_) return;
    click();
    nextAction();
}

void CinematicView::resetAction() { callIf(scene(), &CinematicScene::resetIndex); }

void CinematicView::doClose()
{
    // The skip button and the last step both lead here; the quest is reported once.
    if (std::exchange(closed_, true)) return;
    // Keeps the quest alive until the last call, even if this view and its own reference go
    // earlier.
    Ref<THQuest> quest = quest_;
    setTouchEnabled(false);
    // The quest keeps the scene and its index, so without this a replay would start after the last
    // step played.
    resetAction();
    uiManager()->beforeCloseCinematicScene();
    if (quest) {
        userState()->setCinemaView(quest->getQuestId());
        quest->setIsShowScene(true);
    }
    uiManager()->closeCinematicScene(quest);
}
