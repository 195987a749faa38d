/*
 * Presents a completed quest and hands out its rewards once the player confirms. initWithQuest()
 * builds the window with its rays hidden, show() fades and scales it in and puts it on the screen,
 * and DoConfirm() claims the rewards before the window shrinks away. The quest is held from the
 * start, because confirming still needs it.
 */
#include "quest/windows/QuestRewardView.h"

#include "data/util/SoundUtil.h"
#include "game/flow/GameManager.h"
#include "quest/cutscene/CinematicNPCView.h"
#include "quest/model/QuestManager.h"
#include "quest/windows/QuestParts.h"
#include "ui/kit/CelebrationView.h"
#include "ui/parts/ItemPictures.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr int kZ = 100, kPanelZ = 20;
constexpr float kSmall = 0.5f;
}  // namespace

bool QuestRewardView::initWithQuest(THQuest* quest)
{
    // quest_ is set only after both checks, so the other methods count on a successful init.
    if (!quest || !ModalView::init("questReward_bg@2x.png")) return false;
    quest_ = quest;
    panel()->setPosition(fromMiddle(0, 82).on(this));
    panel()->setZOrder(kPanelZ);
    rays_ = addTurningRays(this, fromMiddle(0, 0), 1.5f);
    if (rays_) rays_->setVisible(false);
    DoInitial();
    return true;
}

void QuestRewardView::DoInitial()
{
    CinematicNPCView::addToWindow(panel(), quest_->getQuestNPC(), {360, -132});
    addNpcName(panel(), *quest_);
    place(panel(), "questDetail_storyBg@2x.png", fromTop(162, 24));
    addStory(panel(), quest_->getCompleteDesc(), fromTop(32, 40), {332, 144});
    place(panel(), "questReward_bg_list@2x.png", fromTop(0, 176));
    // A single reward stands at 348, two stand at 230 and 470.
    float x = quest_->getRewards().size() == 1 ? 348 : 230;
    for (auto& reward : quest_->getRewards()) {
        addReward(*reward, x);
        x += 240;
    }
    addButton(panel(), this, {"questReward_btnConfirm", fromTop(250, 416), &QuestRewardView::DoConfirm});
}

void QuestRewardView::addReward(const THReward& reward, float x)
{
    constexpr float kPictureMiddle = 242 + 102 / 2, kTextTop = 324;
    constexpr int kTextRoom = 75;
    place(panel(), fitted(reward.getRewardImage(), {172, 192}), fromTop(x, kPictureMiddle), Anchor::kMiddle);
    auto text = make<OutlinedLabel>(
        reward.getRewardText(),
        OutlineStyle{.size = 26, .width = 176, .align = Align::Centre, .color = {250, 229, 140}});
    // Centres the text in a strip 75 high. A text 40 high starts (75 - 40) / 2 = 17 below 324, at
    // 341. One taller than the strip gives a negative value and starts above 324.
    int above = (kTextRoom - static_cast<int>(text->getContentSize().height)) / 2;
    place(panel(), text, fromTop(x, kTextTop + static_cast<float>(above)), Anchor::kTop);
}

void QuestRewardView::show(Point at)
{
    constexpr float kGrowth = 0.3f, kRate = 3, kRaysAfter = 0.2f;
    if (!panel()) return;
    SoundUtil::playSound("effect_quest_complete");
    setPosition(at);
    setOpacity(0);
    runAction(easeOut(fadeIn(kGrowth), kRate));
    panel()->setScale(kSmall);
    panel()->runAction(easeOut(scaleTo(kGrowth, 1), kRate));
    // The rays appear after 0.2 of the 0.3 seconds that the panel takes to grow.
    if (rays_) rays_->runAction(sequence({delay(kRaysAfter), engine::show()}));
    uiManager()->addUIChild(this, kZ);
}

void QuestRewardView::setOpacity(int opacity)
{
    ModalView::setOpacity(opacity);
    if (!panel()) return;
    // The rays belong to the window and not to the panel, so this loop doesn't reach them.
    for (auto& child : panel()->getChildren()) child->setOpacity(opacity);
    panel()->setOpacity(opacity);
}

void QuestRewardView::DoConfirm()
{
    constexpr float kShrinking = 0.1f;
    // The button can be pressed again while the window shrinks, and only the first press may claim
    // the rewards.
    if (std::exchange(claimed_, true)) return;
    gameManager()->rewardQuest(quest_);
    questManager()->removeQuest(quest_->getQuestId());
    // Ends the growth begun by show(), which would work against the shrinking if the player
    // confirms within its 0.3 seconds.
    panel()->stopAllActions();
    move(easeIn(together({scaleTo(kShrinking, kSmall), fadeTo(kShrinking, 127)}), 6),
         {uiManager(), &UIManager::closeQuestRewardView});
}
