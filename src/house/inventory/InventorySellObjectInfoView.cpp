/*
 * Animates the gains of a sale: coins fly from a start point to the gold display, and their
 * landing triggers the display of the amounts. initWithMapObject must come first, then
 * setPanelGoldAni if plates are wanted, then one of the three do... methods, which start the
 * actions. Timed actions drive the rest, up to the view's own removal.
 */
#include "house/inventory/InventorySellObjectInfoView.h"

#include "data/records/MapObj.h"
#include "data/util/Items.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/parts/ItemPictures.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr float kFlight = 0.7f, kFade = 0.3f, kStay = 0.5f, kRate = 0.3f;
// 0.3 + 0.5 + 0.3 = 1.1 seconds, the full time of one pass().
constexpr float kPassing = kFade + kStay + kFade;

// Control points of the coins' curved paths, and how long each coin flies. The first coin is the fastest.
constexpr struct {
    Spot control;
    float seconds;
} kCoins[] = {{fromTop(432, 500), kFlight}, {fromTop(522, 544), 0.8f}, {fromTop(484, 486), 1}};

// Fades an icon and its amount in while they move by `way`, holds them, then fades them out while they move
// by `way` again.
void pass(Node* icon, Node* amount, Point way)
{
    for (Node* part : {icon, amount}) {
        part->setOpacity(0);
        part->runAction(sequence({fadeIn(kFade), delay(kStay), fadeOut(kFade)}));
    }
    // Only the icon is moved. Callers add the amount as its child, so it comes along, while the
    // fades are run on both.
    icon->runAction(
        sequence({easeIn(moveBy(kFade, way), kRate), delay(kStay), easeOut(moveBy(kFade, way), kRate)}));
}

}  // namespace

Ref<InventorySellObjectInfoView> InventorySellObjectInfoView::addOverWindow(const MapObj* record, int gold,
                                                                            Point start, int exp)
{
    constexpr int kZ = 150;
    auto coins = node();
    coins->initWithMapObject(record, 1, gold, start, exp);
    // Has to follow initWithMapObject, which resets the flag to false.
    coins->setPanelGoldAni(true);
    uiManager()->addUIChild(coins, kZ);
    return coins;
}

void InventorySellObjectInfoView::initWithMapObject(const MapObj* record, int count, int gold, Point start,
                                                    int exp)
{
    // Without a record the id is 0; the coins and amounts don't depend on it.
    objectId_ = record ? record->getObjID() : 0;
    count_ = count;
    gold_ = gold;
    exp_ = exp;
    start_ = start;
    goldTarget_ = uiManager()->getGoldPanelPosition() + Point{100, 20};
    showsPlates_ = false;
    setAnchorPoint({0, 0});
    setContentSize(UINode::getRealWinsize());
}

void InventorySellObjectInfoView::doInitial()
{
    for (auto& coin : kCoins) {
        // Only the first coin reports its landing, so the gold is shown once and not three times.
        Call<> landed = &coin == kCoins ? Call<>(this, &InventorySellObjectInfoView::goldLanded) : nullptr;
        fly("C_iconField_gold@2x.png", coin.control.on(this), goldTarget_, coin.seconds, landed);
    }
    // Without plates 1.1 seconds are enough for the sold goods to pass. Plates appear when the
    // first coin lands, so the view stays for 0.7 + 1.1 = 1.8 seconds.
    runAction(sequence(
        {delay(showsPlates_ ? kFlight + kPassing : kPassing), call({this, [this] { removeFromParent(); }})}));
}

void InventorySellObjectInfoView::doCropInitial()
{
    doInitial();
    auto* icon = place(this, filling(goodsPicture(objectId_), kGoodsBox), start_, Anchor::kMiddle);
    if (!icon) return;
    auto* lost = addOutlinedLabel(icon, getCurrencyFormat(-count_), fromMiddle(30, 0), {}, Anchor::kLeft);
    // The label inherits the icon's scale, and this cancels it: in an icon scaled to 0.5 the label
    // gets 2.
    lost->setScale(1 / icon->getScale());
    pass(icon, lost, {0, 80});
}

void InventorySellObjectInfoView::doCookCompleteInitial()
{
    doInitial();
    // Takes as long as the first coin. The icon also joins flying_, so goldLanded clears it away
    // with the coins.
    fly("C_iconField_exp@2x.png", kCoins[0].control.on(this), {20, goldTarget_.y}, kFlight,
        {this, &InventorySellObjectInfoView::expLanded});
}

// Without its picture nothing flies, but `landed` is still called after the time, so that the gain is shown.
void InventorySellObjectInfoView::fly(const std::string& picture, Point control, Point target, float seconds,
                                      Call<> landed)
{
    if (auto* icon = place(this, picture, start_, Anchor::kMiddle)) {
        icon->runAction(bezierTo(seconds, control, control, target));
        flying_.push_back(icon);
    }
    runAction(sequence({delay(seconds), call(std::move(landed))}));
}

void InventorySellObjectInfoView::goldLanded()
{
    // Runs after 0.7 seconds and removes the slower coins too, before their 0.8 and 1 seconds are
    // over.
    for (auto& icon : std::exchange(flying_, {})) icon->removeFromParent();
    if (!showsPlates_) return uiManager()->showNewGoldInfoPanel(gold_, false);
    showPlate("C_StatusIcon_Gold+@2x.png", getContentSize().width - 310, gold_);
}

void InventorySellObjectInfoView::expLanded()
{
    if (showsPlates_)
        showPlate("C_StatusIcon_exp+@2x.png", 40, exp_);
    else
        uiManager()->showNewExpInfoPanel(exp_);
}

void InventorySellObjectInfoView::showPlate(const std::string& picture, float x, int amount)
{
    // Starts 40 above the top edge. pass() moves it down by 100 to rest 60 below the edge, then by
    // another 100 while it fades out.
    auto* plate = place(this, picture, fromTop(x, -40), Anchor::kMiddle);
    if (!plate) return;
    pass(plate,
         addOutlinedLabel(plate, getCurrencyFormat(amount), {Anchor::kRight, {10, 0}}, {}, Anchor::kLeft),
         {0, -100});
}
