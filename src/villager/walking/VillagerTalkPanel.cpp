/*
 * Shows one line of speech for a limited time and holds the villager's message flag meanwhile.
 * `setMsg` builds the bubble and starts its animation, whose callbacks first send the villager
 * walking and then remove the bubble.
 */
#include "villager/walking/VillagerTalkPanel.h"

#include "ui/kit/Kit.h"
#include "villager/walking/Villager.h"

namespace {
constexpr float kRise = 1, kShown = 10, kFade = 0.5f;
constexpr float kReadable = 1.5f;  // the bubble shrinks with the town
}  // namespace

void VillagerTalkPanel::setMsg(const std::string& text)
{
    removeAllChildren();
    if (text.empty()) return;
    setScale(kReadable);
    bubble_ = place(this, pictureOrBlank("VillagerTalk_Bg.png"), {0, 9}, Anchor::kTop);
    addLabel(bubble_, text, fromMiddle(0, 8),
             {.size = 12, .width = 141, .align = Align::Centre, .height = 48}, Anchor::kMiddle);
    startAnimation();
}

void VillagerTalkPanel::startAnimation()
{
    if (villager_) villager_->setIsMessageIng(true);
    // The bubble and each of its children get a fade of their own, so the text appears and
    // vanishes together with its background.
    auto parts = bubble_->getChildren();
    parts.push_back(bubble_.get());
    for (auto& part : parts) {
        part->setOpacity(0);
        part->runAction(
            sequence({easeOut(fadeIn(kRise), 3), delay(kShown - kRise), easeOut(fadeOut(kFade), 0.5f)}));
    }
    // The bubble rises during the first second and stays until second 10. The villager then walks
    // on while it fades, and it is removed at 10.5 seconds.
    bubble_->runAction(sequence({easeOut(moveBy(kRise, {0, 34}), 3), delay(kShown - kRise),
                                 call({this, &VillagerTalkPanel::onHideAnimationEnd}), delay(kFade),
                                 call({this, [this] { removeAllChildren(); }})}));
}

void VillagerTalkPanel::talkAnimation()
{
    runAction(easeOut(together({moveBy(kRise, {0, 34}), fadeIn(kRise)}), 3));
}

void VillagerTalkPanel::onHideAnimationEnd()
{
    if (!villager_) return;
    villager_->DoAllUnSchedule();
    // The flag is cleared before `walk`, so the villager no longer counts as speaking when the
    // walk begins.
    villager_->setIsMessageIng(false);
    villager_->walk();
}

bool VillagerTalkPanel::isHit(Point inWorld) const
{
    return bubble_ && bubble_->getBoundingBox().contains(convertToNodeSpace(inWorld));
}

void VillagerTalkPanel::setOpacity(int opacity)
{
    Sprite::setOpacity(opacity);
    for (auto& child : getChildren()) child->setOpacity(opacity);
}
