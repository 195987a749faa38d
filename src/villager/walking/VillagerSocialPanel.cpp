/*
 * Shows a heart or a visitor's card over a villager and plays its end when it is tapped.
 * `initSocialVilAction` picks the content and `startAnimation` raises it. The first tap reaches
 * `doActionResult`, which starts the closing animation, and that ends in `onRemovePanel`, where
 * the villager settles the reward.
 */
#include "villager/walking/VillagerSocialPanel.h"

#include "data/util/SoundUtil.h"
#include "hud/panels/CardPanel.h"
#include "ui/screens/UIManager.h"
#include "villager/walking/Villager.h"
#include "villager/walking/VillagerIcons.h"

namespace {
constexpr Point kGaugeAt{0, 36};
constexpr int kGaugeZ = 100, kForEver = 0, kOnce = 1;
}  // namespace

void VillagerSocialPanel::initSocialVilAction(Villager* villager)
{
    setVilObj(villager);
    // In any other place no bubble is made, and the panel then has an empty rectangle, no
    // animation and no answer to taps.
    if (uiManager()->getMenuMode() == MenuMode::kFriendTown)
        addHeart();
    else if (uiManager()->getIsMyTown())
        addVisitorsCard();
}

void VillagerSocialPanel::addHeart()
{
    addBubble(picture("friendsHeart_IconHeart@2x.png"), 18);
    bubble_->setAnchorPoint(Anchor::kBottom);
    bubble_->setPosition(8, -40);
}

void VillagerSocialPanel::addVisitorsCard()
{
    const Villager* villager = getVilObj();
    bubble_ = place(this, pictureOrBlank("friendsProfile_bg@2x.png"), {0, -40}, Anchor::kBottom, 2);
    addCornerIcon(bubble_, "friendsProfile_iconHeart@2x.png", 20);
    // `doActionResult` tells the card from the heart by whether this photo exists.
    photo_ = addFriendPhoto(this, villager->getSocialURL(), {-4, 30}, Anchor::kMiddle);
    std::string level = villager->getSocialFLv();
    addFriendRank(bubble_, villager->getSocialFUid(), level.empty() ? 1 : toInt(level), 70);
}

Rect VillagerSocialPanel::getObjectRect() const
{
    if (!bubble_ || !getVilObj()) return {};
    Size size = bubble_->getContentSize();
    if (getVilObj()->getSocialMode()) return overHead(size.width / 2 - 6, 0);
    float lower = getVilObj()->getVillagerType() == VillagerType::kStepping ? 35 : 32;
    return overHead(size.width / 2 + 6, size.height / 2 - lower);
}

void VillagerSocialPanel::startAnimation()
{
    if (done_ || !bubble_) return;
    Point way = bubble_->getPosition() + Point{0, 60};
    popUp(bubble_, way);
    if (photo_) popUp(photo_, way);
}

bool VillagerSocialPanel::doActionResult()
{
    // The first tap sets `done_`, so the reward cannot be started twice.
    if (!bubble_ || std::exchange(done_, true)) return false;
    if (!photo_) {
        popHeart();
        return true;
    }
    bool full = getVilObj()->getSocialNowCount() >= Villager::kFullGauge;
    SoundUtil::playSound(full ? "effect_TouchGaugeFull" : "effect_TouchGauge");
    burst(photo_, {});
    // Only the bubble carries the callback, so `onRemovePanel` runs once although two nodes burst.
    burst(bubble_, {this, &VillagerSocialPanel::onRemovePanel});
    return true;
}

void VillagerSocialPanel::popHeart()
{
    constexpr float kPop = 0.2f;
    bubble_->setVisible(false);
    // A blank stands in for a missing picture because this node's action calls `onRemovePanel`.
    // The second effect below is mere decoration and may be absent.
    Node* boom = place(this, pictureOrBlank("friendsHeart_effBoom.png"), {0, 0}, Anchor::kMiddle, 3);
    boom->setScale(0.5f);
    boom->runAction(sequence(
        {together({scaleTo(kPop, 2.2f), fadeOut(kPop)}), call({this, &VillagerSocialPanel::onRemovePanel})}));
    if (Node* pop = place(this, "friendsHeart_effPop.png", {0, 0}, Anchor::kMiddle, 4)) {
        pop->setScale(2);
        pop->runAction(fadeOut(kPop));
    }
    getVilObj()->setHappyIcon(HappyKind::kPleased);
}

void VillagerSocialPanel::onRemovePanel()
{
    // A strong reference holds the villager through both calls below. Social mode ends last, so it
    // is still on while the reward is settled.
    Ref<Villager> villager = getVilObj();
    if (gauge_) setFullSocialEndIcon();
    villager->doRemoveSocialPanelAfter();
    villager->setSocialMode(false);
}

void VillagerSocialPanel::setFullSocialIcon()
{
    // After the tap the full gauge must not come back.
    if (done_) return;
    removeChild(gauge_);
    gauge_ = addVillagerIcon<VillagerSocialIcon>(this, getVilObj(), kForEver, kGaugeAt, kGaugeZ);
}

void VillagerSocialPanel::setFullSocialEndIcon()
{
    removeChild(gauge_);
    gauge_ = addVillagerIcon<VillagerSocialEndIcon>(this, getVilObj(), kOnce, kGaugeAt, kGaugeZ);
}
