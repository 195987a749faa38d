/*
 * Lays out the card of a random box and runs its purchase. The box's sale kind decides what stands
 * between the buy and reward buttons: a bulk button, a sold count, or a countdown that a timer
 * redraws. When the countdown ends, the order switches to the discount, and with it the price and
 * currency that the later checks use. A single purchase is checked on the press and again after
 * the confirmation, then goes to BoxOrder::place(); the bulk button opens a window of its own.
 */
#include "shop/boxes/RandomBoxItem_new.h"

#include "data/codes/BoxCodes.h"
#include "data/codes/texts/Shop.h"
#include "data/util/TimeUnits.h"
#include "engine/core/CallIf.h"
#include "game/rules/UserStateManager.h"
#include "shop/boxes/randombox_multi_buy.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TimeTexts.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr Color kYellow{255, 254, 178};
constexpr float kButtonGap = 7;
constexpr float kFirstLine = 4, kSecondLine = 30;  // below the upper edge of the plate

}  // namespace

// Virtual, so a subclass can change pictures and measures and keep the shared layout code. The
// result is a reference, so it must outlive the call, as the static object here does.
const RandomBoxItem_new::Look& RandomBoxItem_new::look() const
{
    static constexpr Look kLook{{5, 30}, "ranbox_item_title@2x.png", 20, 300, 1.3f, nullptr};
    return kLook;
}

void RandomBoxItem_new::DoInitial()
{
    setBackground("ranbox_item_bg@2x.png", look().origin);
    place(background_.get(), fitted(boxPicture(), {279, 112}, 2), fromTop(kMargin, 56));
    place(background_.get(), look().titlePlate, {Anchor::kTop, {5, 0}}, Anchor::kTop, kMarkZ);
    addOutlinedLabel(this, box()->getName(), belowTop(0, look().nameDown),
                     {.size = 26, .width = look().nameWidth, .align = Align::Centre, .edge = {33, 74, 108}},
                     Anchor::kTop, 1);
    addBoxBadge({28, 185}, Anchor::kLeft);
    addTownLock(fromTopRight(kMargin, 20), Anchor::kTopRight, look().lockScale);

    // Finds the left edge for the next item in the row. An item at 14 that is 100 wide gives 14 +
    // 100 + 7 = 121; a missing item gives the margin.
    auto rightOf = [](const Node* item) {
        return item ? item->getPosition().x + item->getContentSize().width + kButtonGap : kMargin;
    };
    // The buy button comes first: the sale item is placed to its right, and both the sold count
    // and the countdown may act on it.
    addBuyButton();
    addRewardButton(rightOf(addSaleItem({rightOf(buyButton_.get()), kMargin})));
    refreshBuypriceNtype();
}

Node* RandomBoxItem_new::addSaleItem(Point at)
{
    if (box()->getGame() == BoxSale::kBulk)
        return addButton(background_.get(), this,
                         {"ranbox_btnBuyMulti", at, &RandomBoxItem_new::buyMutiItem, Anchor::kBottomLeft},
                         kMarkZ);
    plate_ = place(background_.get(), pictureOrBlank("ranbox_infoBg@2x.png"), at, Anchor::kBottomLeft);
    if (box()->getGame() == BoxSale::kLimited) {
        showSoldCount();
    } else {
        // Scheduled before the first direct call, so that a discount that is already due can stop
        // the timer. The direct call fills the plate at once instead of after the delay.
        schedule(&RandomBoxItem_new::updateTimeLimit, 1, kForever, 0.1f);
        updateTimeLimit();
    }
    return plate_.get();
}

void RandomBoxItem_new::addToPlate(const std::string& text, Spot at, OutlineStyle style, Point anchor)
{
    style.align = Align::Centre;
    style.height = 28;
    addOutlinedLabel(plate_.get(), text, at, style, anchor);
}

void RandomBoxItem_new::showSoldCount()
{
    place(plate_.get(), "ranbox_infoIcon_limit@2x.png", fromTop(0, 0));
    addToPlate(localeText(Text::kBoxSold), fromTop(72, kFirstLine), {.width = 152});
    addToPlate(formatText("%d/%d", box()->getBuyCNT(), box()->getSellLimit()), fromTop(72, kSecondLine),
               {.width = 152, .color = kYellow});
    // With a limit of 5 the button works at 4 sold and is off at 5.
    callIf(buyButton_.get(), &MenuItem::setEnabled, box()->getBuyCNT() < box()->getSellLimit());
}

void RandomBoxItem_new::updateTimeLimit()
{
    int64_t left = box()->secondsUntilDiscount(serverSeconds());
    // The texts are added anew on each call, so the earlier ones must go or they would pile up.
    plate_->removeAllChildren();
    if (left <= 0) {
        unschedule(&RandomBoxItem_new::updateTimeLimit);
        place(plate_.get(), "ranbox_infoIcon_spc@2x.png", fromTop(0, 0));
        addToPlate(localeText(Text::kSpecialPrice), {Anchor::kLeft, {72, 0}}, {.width = 152}, Anchor::kLeft);
        // From here price() and currency() use the discount's values, so the price on the button
        // must be redrawn. Nothing in this class sets the flag back.
        order_.discount = true;
        return refreshBuypriceNtype();
    }
    // 7265 seconds give 02:01:05. The hours don't wrap at a day: 90000 seconds give 25:00:00.
    std::string time = formatText("%02lld:%02lld:%02lld", left / kHour, left % kHour / 60, left % 60);
    addToPlate(localeText(Text::kNextOfferIn), fromTop(12, kFirstLine), {.width = 200});
    addToPlate(look().afterCountdown ? time + localeText(look().afterCountdown) : time,
               fromTop(12, kSecondLine),
               left <= kHour ? OutlineStyle{.width = 200, .edge = Ink::kWarningEdge}
                             : OutlineStyle{.width = 200, .color = kYellow});
}

void RandomBoxItem_new::buyRandomBoxPress()
{
    if (order_.checkStorage() && order_.checkFunds(kShortOfCash) && checkTown(box()->getTown()))
        confirmPayment(order_.price(), {this, &RandomBoxItem_new::buyRandomBox});
}

// Checks everything again: while the confirmation was open, the membership may have ended, or a discount in
// another currency may have begun.
void RandomBoxItem_new::buyRandomBox()
{
    if (!order_.forMembers) click();
    // The chain stops at the first failed check, so the player isn't told of several problems at
    // once. place() comes last because it checks nothing of the kind itself.
    if (order_.checkMembership() && order_.checkFunds(kShortOfCash) && order_.checkStorage()) order_.place();
}

void RandomBoxItem_new::buyMutiItem()
{
    constexpr int kAboveShop = 101;
    if (!order_.checkMembership() || !checkTown(box()->getTown())) return;
    auto window = make<randombox_multi_buy>(order_);
    bulkWindow_ = window;
    // The window becomes a child of the interface, not of this card, so removing the card wouldn't
    // remove it. bulkWindow_ is kept for onExit().
    uiManager()->addUIChild(window, kAboveShop);
}

// The shop can close while the bulk window is open. The bulk window must close too.
void RandomBoxItem_new::onExit()
{
    discard(bulkWindow_);
    RandomBoxItem::onExit();
}
