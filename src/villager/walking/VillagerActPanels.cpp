/*
 * Shows what a villager wants above the villager's head: a bubble for a thing, a talk, a pat or a
 * bad villager, or a box with a question and two answers. Each panel ends the same way:
 * resultAnimation() plays the closing effect, whose last action calls the panel's onRemovePanel(),
 * and that shows the villager's mood where there is one and clears the wish through
 * finishAction(). The villager is reached through getVilObj(). The IsTouch flag is shared by the
 * panels but means something different in each.
 */
#include "villager/walking/VillagerActPanels.h"

#include <algorithm>

#include "data/codes/texts/House.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/parts/ItemPictures.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/DailyActions.h"
#include "villager/rules/VillagerAction.h"
#include "villager/walking/Villager.h"

namespace {
constexpr float kPop = 0.2f, kPopRate = 0.6f;
constexpr int kPartZ = 2;
const Rect kQuestionBox{-170, -20, 340, 247};  // the box of a question after its rise

// How far a question's box must move so that the HUD doesn't cover it. The HUD is along all four edges of the
// screen, and would take the taps on an answer.
Point wayOutOfHud(Point corner, Size box)
{
    constexpr float kLeft = 170, kRight = 100, kTop = 110, kBottom = 110;
    Size screen = UINode::getRealWinsize();
    // On a screen 1000 wide, a box of 340 may have its left edge between 170 and 560. A corner at
    // 50 is moved by 120, one at 700 by -140. If the screen is too small for both margins, the
    // outer max lets the left and bottom ones win.
    Point free{std::max(kLeft, std::min(corner.x, screen.width - kRight - box.width)),
               std::max(kBottom, std::min(corner.y, screen.height - kTop - box.height))};
    return free - corner;
}
}  // namespace

// ---------------------------------------------------------------- Every panel

void VillagerPanel::addBubble(Ref<Sprite> icon, float iconX)
{
    // getObjectRect() and the animations use bubble_ without a check, so a panel that relies on
    // them must call this in its constructor.
    bubble_ =
        place(this, pictureOrBlank("villagerState_itemVillager@2x.png"), {0, 0}, Anchor::kMiddle, kPartZ);
    place(bubble_, icon, fromTop(iconX, 12), Anchor::kTopLeft, kPartZ);
}

Rect VillagerPanel::getObjectRect() const
{
    Size size = bubble_->getContentSize();
    return overHead(size.width / 2 + 6, size.height / 2 - 35);
}

Rect VillagerPanel::overHead(float right, float up) const
{
    Villager* villager = getVilObj();
    // Without a villager the rectangle is empty.
    if (!villager) return {};
    Size size = villager->getVillagerSize();
    // Dividing by the scale keeps the gap the same on the screen at any zoom: 20 on the screen is
    // 40 in the field at a scale of 0.5.
    Point offset{right - size.width, size.height + up / uiManager()->getFieldScale()};
    return {villager->getPosition() + offset, size};
}

void VillagerPanel::popUp(Node* part, Point by)
{
    part->runAction(sequence({easeOut(moveBy(kPop, by), kPopRate), moveBy(0.1f, {0, -10})}));
    auto faded = part->getChildren();
    // The list is a copy, so the part can join its own direct children in it. Anything nested
    // deeper isn't faded here.
    faded.push_back(part);
    for (auto& node : faded) {
        node->setOpacity(0);
        node->runAction(easeOut(fadeIn(kPop), kPopRate));
    }
}

void VillagerPanel::burst(Node* part, Call<> then)
{
    // Fading and growing take the same time, so `then` runs when the part has just become
    // invisible.
    fadeOutAll(part, kPop);
    part->runAction(sequence({scaleBy(kPop, 1.3f), call(std::move(then))}));
}

void VillagerPanel::finishAction()
{
    // The villager is held here, so that the second call doesn't depend on this panel after the
    // first has cleared the wish.
    Ref<Villager> villager = getVilObj();
    villager->doRemovePanelAfter();
    villager->removeStatePanel();
}

// ---------------------------------------------------------------- A wish

VillagerActObjectPanel::VillagerActObjectPanel(Villager* villager, int objectId)
    : VillagerPanel(villager), objectId_(objectId)
{
    auto icon = goodsPicture(objectId);
    if (icon) icon->setScale(0.8f);
    addBubble(icon, 14);
    lacking_ =
        addOutlinedLabel(bubble_, localeText(Text::kMissing), {Anchor::kBottom, {0, 50}},
                         {.width = 90, .align = Align::Centre, .edge = Ink::kWarningEdge}, Anchor::kTop, 5);
    // Sets the label's first state, since it is created without regard to what the player owns.
    onVisibleLabel(objectId);
}

VillagerActObjectPanel::VillagerActObjectPanel(Villager* villager, Wish wish) : VillagerPanel(villager)
{
    // In this panel the flag means a pat. It picks the icon now and decides about the sparkles in
    // onRemovePanel().
    setIsTouch(wish == Wish::Pat);
    addBubble(picture(getIsTouch() ? "villagerState_IconTouch@2x.png" : "villagerTalkSel_IconTalk@2x.png"),
              18);
}

void VillagerActObjectPanel::startAnimation()
{
    // The bubble starts at -30, rises by 60 to 30 and settles 10 lower, at 20.
    bubble_->setPositionY(-30);
    popUp(bubble_, {0, 60});
}

void VillagerActObjectPanel::resultAnimation()
{
    burst(bubble_, {this, &VillagerActObjectPanel::onRemovePanel});
}

void VillagerActObjectPanel::onVisibleLabel(int)
{
    // The argument isn't used: the panel looks up its own thing whatever has changed. Wishes for a
    // talk or a pat have no label and skip this.
    if (lacking_) lacking_->setVisible(!dataManager()->existItemInInven(std::to_string(objectId_)));
}

void VillagerActObjectPanel::onRemovePanel()
{
    constexpr int kSparkles = 2;
    getVilObj()->setHappyIcon(HappyKind::kPleased);
    if (getIsTouch()) getVilObj()->setTouchIcon(kSparkles);
    finishAction();
}

// ---------------------------------------------------------------- A question

VillagerActQuestionPanel::VillagerActQuestionPanel(Villager* villager, const Dictionary* question,
                                                   VillagerAction* action)
    : VillagerPanel(villager), action_(action)
{
    constexpr int kTextZ = 10;
    // The box consists of three pictures, and bubble_ is only the lowest, which is why isHit() and
    // getObjectRect() are overridden for this panel.
    bubble_ = place(this, "villagerTalk_itemAction_B-hd.png", {0, -20}, Anchor::kMiddle, kPartZ);
    if (Node* middle = place(this, "villagerTalk_itemAction_M-hd.png", {0, 95}, Anchor::kMiddle, kPartZ))
        middle->setScaleY(3);
    place(this, "villagerTalk_itemAction_T-hd.png", {0, 195}, Anchor::kMiddle, kPartZ);
    addLabel(this, question->text("QuestionScript"), {0, 200},
             {float(UINode::getFontSize()), 310, Align::Centre, {91, 48, 10}, 72}, Anchor::kTop, kTextZ);

    // The number is both the button's tag and part of the key of its text, such as Btn1Name.
    // Answers count from 1 because 0 in answer_ means that none was given. The second answer
    // stands above the first.
    for (auto [answer, y] : {std::pair(1, 32.f), std::pair(2, 96.f)}) {
        Node* button = addButton(this, this,
                                 {.name = "VillagerTalk_btnSelect_%s-hd.png",
                                  .at = {0, y},
                                  .call = &VillagerActQuestionPanel::onAnswer,
                                  .anchor = Anchor::kMiddle,
                                  .tag = answer,
                                  .sound = kSilent},
                                 kTextZ);
        if (button)
            addCaption(button, question->text(formatText("Btn%dName", answer)),
                       {.size = 20, .edge = {50, 84, 67}});
    }
}

// The whole box counts as the panel. Otherwise a tap on its text would reach the objects behind it.
bool VillagerActQuestionPanel::isHit(Point inWorld) const
{
    return std::ranges::any_of(getChildren(),
                               [&](auto& part) { return as<Sprite>(part) && covers(part, inWorld); });
}

void VillagerActQuestionPanel::talkBoxMove()
{
    constexpr float kRise = 0.26f;
    // Here the flag means that the box has opened. A second call would shift the parts and raise
    // them again.
    if (getIsTouch()) return;
    setIsTouch(true);
    // The shift is worked out once for the whole box and given to every part, so the parts keep
    // their places relative to each other. The panel's own position stays as it was.
    Point clear = wayOutOfHud(getPosition() + kQuestionBox.origin, kQuestionBox.size);
    for (auto& part : getChildren()) {
        part->setPosition(part->getPosition() + clear);
        fadeInAll(part, kRise);
        part->runAction(moveBy(kRise, {0, 20}));
    }
}

void VillagerActQuestionPanel::onAnswer(int answer)
{
    if (answer_ || !action_) return;  // the buttons still take taps until they have faded
    answer_ = answer;
    // action_ is a weak reference, so the action is held for the length of the call.
    action_.hold()->doTalkBtnResult(answer);
}

void VillagerActQuestionPanel::backKey()
{
    Ref<Villager> villager = getVilObj();
    // Once an answer has been given, the question can no longer be put off.
    if (answer_ || !villager) return;
    villager->setActionMode(false);
    villager->setVillagerAction();
    villager->waiting();  // the tap that opened the question had stopped the villager
}

void VillagerActQuestionPanel::resultAnimation()
{
    constexpr float kSink = 0.28f;
    for (auto& part : getChildren()) {
        fadeOutAll(part, kSink);
        part->runAction(moveBy(kSink, {0, -15}));
    }
    // The timer runs on the panel itself, so onRemovePanel() is called once and not for every
    // part.
    runAction(sequence({delay(kSink), call({this, &VillagerActQuestionPanel::onRemovePanel})}));
}

void VillagerActQuestionPanel::onRemovePanel()
{
    constexpr const char* kDispleased = "R0";
    // An empty code and R0 leave the villager without the happy icon; any other code shows it.
    std::string code = daily::rewardOf(getVilObj()->getVillagerActInfo(), answer_, 0).code;
    if (!code.empty() && code != kDispleased) getVilObj()->setHappyIcon(HappyKind::kPleased);
    finishAction();
}

// ---------------------------------------------------------------- A bad villager

VillagerActBadPanel::VillagerActBadPanel(Villager* villager) : VillagerPanel(villager)
{
    addBubble(picture("villagerBad_IconAttack@2x.png"), 20);
}

void VillagerActBadPanel::resultAnimation()
{
    setIsTouch(true);
    burst(bubble_, {this, &VillagerActBadPanel::onRemovePanel});
}

void VillagerActBadPanel::onRemovePanel()
{
    Ref<Villager> villager = getVilObj();
    // The panel goes first, because showCaught() removes the villager at once when the pictures
    // for it are missing.
    finishAction();
    villager->showCaught();
}
