/*
 * Plays the opening of a box and then hands out its rewards. Each animation ends with a call that
 * starts the next one: rise, shake, burst. The shaking stage repeats until setRandomBoxReward()
 * has set rewards_. After the burst doReward() shows the first reward, and every later call goes
 * on from the index in RandCNT until the list is used up and the view closes.
 */
#include "shop/boxes/RandomBoxOpeningView.h"

#include "data/codes/BoxCodes.h"
#include "hud/rewards/Reward.h"
#include "ui/kit/Kit.h"
#include "ui/kit/Shade.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"

namespace {

constexpr int kZ = 1000;
constexpr float kBoxScale = 2;

// Returns false when no panel exists for this kind of reward.
bool showReward(const Dictionary* reward)
{
    // The first column is compared with the reward's objType, the second is passed to
    // announceReward(). "I" is thus announced as "E", while "G" and "GP" both become "GP".
    static constexpr std::pair<const char*, const char*> kPanels[] = {
        {"P", "P"},  {"I", "E"},   {"U", "U"},   {"G", "GP"}, {"C", "CP"},
        {"H", "HP"}, {"GP", "GP"}, {"CP", "CP"}, {"HP", "HP"}};
    std::string letter = reward ? reward->text("objType") : "";
    if (letter == "V") {
        villagerManager()->moveIn(reward->text("objid"));
        return true;
    }
    for (auto& [known, panel] : kPanels) {
        if (letter != known) continue;
        announceReward(panel, reward->text("objid"), reward->text("amount"), true);
        return true;
    }
    return false;
}

// The cards of an open shop still show the prices, counts and countdowns from before the purchase.
void rebuildShop()
{
    if (uiManager()->getRandomBoxView()) uiManager()->openRandomBox();
    if (uiManager()->getVipShopView()) uiManager()->openVipShop(VipTab::kBoxes);
}

}  // namespace

bool RandomBoxOpeningView::init()
{
    setAnchorPoint(Anchor::kBottomLeft);
    setContentSize(UINode::getRealWinsize());
    setTouchEnabled(true);
    return true;
}

void RandomBoxOpeningView::show()
{
    uiManager()->addUIChild(this, kZ);
    addShade(this);
    // Starts a full view height below the middle, out of sight, for moveUp() to bring in.
    box_ = place(this, pictureOrBlank("ranbox_opningRes@2x.png"), fromMiddle(0, -getContentSize().height),
                 Anchor::kBottom);
    box_->setScale(kBoxScale);
    constexpr Point kLightFoot{0.5f, 0.3f};
    // The light's anchor is the same relative point that places it on the box, so in explodeBox()
    // it grows out from there.
    light_ = place(box_.get(), pictureOrBlank("randombox_opening_light@2x.png"), {kLightFoot, {4, 67}},
                   kLightFoot);
    light_->setOpacity(0);
    flash_ = place(this, make<ColorLayer>(kWhite, 0, getContentSize()), {0, 0}, Anchor::kBottomLeft);
    moveUp();
}

void RandomBoxOpeningView::moveUp()
{
    // The box is drawn at twice its size from its lower edge. A picture 200 high thus covers 400,
    // and a foot 200 below the middle centres it. The moves go 30 above this point and then 30
    // below it.
    Point rest = fromMiddle(0, -box_->getContentSize().height).on(this);
    box_->runAction(sequence({easeIn(moveTo(0.5f, rest + Point{0, 30}), 0.35f),
                              easeOut(moveTo(0.1f, rest - Point{0, 30}), 1), jumpBy(0.1f, {}, 20, 1),
                              delay(0.2f), call({this, [this] { shakeBox(2); }})}));
}

void RandomBoxOpeningView::shakeBox(int beats)
{
    // Two beats wait one second. Each further round from shakeBoxEnd() waits half a second before
    // it looks for the reply again.
    runAction(sequence({delay(0.5f * float(beats)), call({this, &RandomBoxOpeningView::shakeBoxEnd})}));
}

// Tests for null, not for emptiness: an empty list is also a reply and lets the box burst.
void RandomBoxOpeningView::shakeBoxEnd() { rewards_ ? explodeBox() : shakeBox(1); }

void RandomBoxOpeningView::explodeBox()
{
    box_->runAction(
        sequence({easeOut(scaleTo(0.1f, kBoxScale + 0.1f), 0.35f), easeIn(scaleTo(0.1f, kBoxScale), 0.15f)}));
    light_->runAction(sequence({delay(0.1f), together({fadeTo(0.3f, 204), scaleTo(0.7f, 1, 1.6f)})}));
    // The box, with the light on it, is removed only once the flash is fully faded in, so nobody
    // sees it vanish. The rewards start after 0.7 + 0.2 + 0.5 = 1.4 seconds.
    flash_->runAction(sequence({fadeIn(0.7f), call({this, [this] { box_->removeFromParent(); }}), delay(0.2f),
                                fadeOut(0.5f), call({this, &RandomBoxOpeningView::endAnimation})}));
}

void RandomBoxOpeningView::endAnimation()
{
    burst_ = true;
    doReward();
}

void RandomBoxOpeningView::doReward()
{
    if (!burst_) return;  // a panel that doesn't belong to this box was closed
    // close() can drop the manager's hold on this view. The local reference keeps the object alive
    // until the method returns.
    Ref<Node> alive = this;
    bool shown = false;
    // Passes over rewards that have no panel. If the second of three has none, the first call
    // shows the first, and the next call skips to the third and closes the view.
    while (!shown && getRandCNT() < rewards_->count()) {
        auto* reward = rewards_->at<Dictionary>(getRandCNT());
        // Advanced before the panel opens, so a nested call would take the next reward and not
        // repeat this one.
        setRandCNT(getRandCNT() + 1);
        if (getRandCNT() == rewards_->count()) rebuildShop();
        shown = showReward(reward);
    }
    // With an empty list the loop body never runs, so the shop is rebuilt here instead.
    if (rewards_->empty()) rebuildShop();
    if (getRandCNT() >= rewards_->count()) close();
}

void RandomBoxOpeningView::close() { uiManager()->closeRandomBoxOpeningView(); }
