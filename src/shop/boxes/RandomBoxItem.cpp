#include "shop/boxes/RandomBoxItem.h"

#include "data/codes/BoxCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "data/util/TimeUnits.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "shop/boxes/THRandomBoxReward.h"
#include "shop/boxes/randombox_multi_buy.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/TimeTexts.h"
#include "ui/lists/CardList.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr Color kYellow{255, 254, 178};
constexpr float kButtonGap = 7;
}  // namespace

bool RandomBoxItem::setIteminfo(THRandomBox* box)
{
    if (!box) return false;
    order_.box = box;
    DoInitial();
    return true;
}

Ref<Sprite> RandomBoxItem::boxPicture() const { return picture(format("%d@2x.png", box()->getResid())); }

void RandomBoxItem::addBoxBadge(Spot at, Point anchor)
{
    static constexpr std::pair<RANDOMBOX_TAG, const char*> kBadges[] = {
        {BoxBadge::kLimited, "ranbox_labelLimited@2x.png"},
        {BoxBadge::kNew, "ranbox_labelNew@2x.png"},
        {BoxBadge::kSale, "ranbox_labelSale@2x.png"}};
    for (auto& [badge, name] : kBadges) {
        if (badge == box()->getBadge()) place(this, name, at, anchor, kLockZ);
    }
}

void RandomBoxItem::addTownLock(Spot at, Point anchor, float scale)
{
    if (ownsTown(box()->getTown())) return;
    if (Sprite* lock = place(this, "shop_lockMulti_icon@2x.png", at, anchor, kLockZ)) lock->setScale(scale);
}

void RandomBoxItem::addBuyButton()
{
    buyButton_ = addButton(background_.get(), this,
                           {.name = "ranbox_btnBuy",
                            .at = {kMargin, kMargin},
                            .call = &RandomBoxItem::buyRandomBoxPress,
                            .anchor = Anchor::kBottomLeft,
                            .greyWhenOff = true},
                           kMarkZ);
}

void RandomBoxItem::addRewardButton(float x)
{
    addButton(background_.get(), this,
              {"ranbox_btnDetail", {x, kMargin}, &RandomBoxItem::showDetailRandomBox, Anchor::kBottomLeft},
              kMarkZ);
}

void RandomBoxItem::refreshBuypriceNtype(const PriceLayout& layout)
{
    if (auto old = price_.hold()) old->removeFromParent();
    if (!buyButton_) return;
    price_ = order_.currency() ? addPrice(buyButton_.get(), order_.price(), layout)
                               : addLabel(buyButton_.get(), getCurrencyFormat(order_.unitPrice()),
                                          layout.amount, {}, Anchor::kMiddle);
}

void RandomBoxItem::showDetailRandomBox(Node* button)
{
    callIf(as<CardList>(getParent()), &CardList::stopScroll);
    showRewards(button->getPosition() + Point{getPosition().x + getParent()->getPosition().x + 40, 0});
}

void RandomBoxItem::showRewards(Point arrow)
{
    uiManager()->openRandomBoxRewadView(box()->getRewardList().get(), arrow);
}

// ---------------------------------------------------------------- Packages

void MultiShopItem::DoInitial()
{
    setBackground("package_item_bg@2x.png");
    addOutlinedLabel(this, box()->getName(), belowTop(0, 14),
                     {.size = 26, .width = 260, .align = Align::Centre}, Anchor::kTop, kLockZ);
    place(this, boxPicture(), aboveBottom(0, 20 + cardSize().height / 2), Anchor::kMiddle, kMarkZ);
    addBoxBadge(aboveBottom(-90, 155), Anchor::kMiddle);
    addTownLock(aboveBottom(65, 100), Anchor::kBottomLeft, 1.3f);
    addBuyButton();
    addRewardButton(250);
    refreshBuypriceNtype({.saysFree = false});
    callIf(buyButton_.get(), &MenuItem::setEnabled, canPay(order_.price()));
}

void MultiShopItem::buyRandomBoxPress()
{
    if (!awaitsReply_ && checkTown(box()->getTown()) && order_.checkFunds(kNoTag))
        confirmPayment(order_.price(), {this, &MultiShopItem::buyRandomBox});
}

// Unlike for a box, the stacks of every upgrade step count.
bool MultiShopItem::checkStorage() const
{
    for (auto& reward : all<THRandomBoxReward>(box()->getRewardList())) {
        if (reward->getType() != BoxReward::kObject) continue;
        for (auto& stack : all<MapObj>(dataManager()->getStorageArray())) {
            if (stack->getObjID() != reward->getObjid()) continue;
            if (int64_t{stack->getAmount()} + reward->getAmount() <= kStackLimit) continue;
            THAlertView::notify(localeText("2073"));
            return false;
        }
    }
    return true;
}

void MultiShopItem::buyRandomBox()
{
    click();
    if (!checkStorage()) return;
    awaitsReply_ = true;
    userState()->requestBuyPackage(box()->getType(), box()->getGid(), box()->getResid(), box()->getName(),
                                   [card = Weak<MultiShopItem>(this), paid = order_.price()](bool accepted) {
                                       if (card) card->awaitsReply_ = false;
                                       if (!accepted) refund(paid);
                                   });
    spend(order_.price());
}

// ---------------------------------------------------------------- Boxes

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

    auto rightOf = [](const Node* item) {
        return item ? item->getPosition().x + item->getContentSize().width + kButtonGap : kMargin;
    };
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
    addToPlate(localeText("0474"), fromTop(72, 0), {.width = 152});
    addToPlate(format("%d/%d", box()->getBuyCNT(), box()->getSellLimit()), fromTop(72, 28),
               {.width = 152, .color = kYellow});
    callIf(buyButton_.get(), &MenuItem::setEnabled, box()->getBuyCNT() < box()->getSellLimit());
}

void RandomBoxItem_new::updateTimeLimit()
{
    int64_t left = box()->secondsUntilDiscount(serverSeconds());
    plate_->removeAllChildren();
    if (left <= 0) {
        unschedule(&RandomBoxItem_new::updateTimeLimit);
        place(plate_.get(), "ranbox_infoIcon_spc@2x.png", fromTop(0, 0));
        addToPlate(localeText("0473"), {Anchor::kLeft, {72, 0}}, {.width = 152}, Anchor::kLeft);
        order_.discount = true;
        return refreshBuypriceNtype();
    }
    std::string time = format("%02lld:%02lld:%02lld", left / kHour, left % kHour / 60, left % 60);
    addToPlate(localeText("0472"), fromTop(12, 0), {.width = 200});
    addToPlate(look().afterCountdown ? time + localeText(look().afterCountdown) : time, fromTop(12, 28),
               left <= kHour ? OutlineStyle{.width = 200, .edge = {178, 52, 52}}
                             : OutlineStyle{.width = 200, .color = kYellow});
}

void RandomBoxItem_new::buyRandomBoxPress()
{
    if (order_.checkStorage() && order_.checkFunds(kShortOfCash) && checkTown(box()->getTown()))
        confirmPayment(order_.price(), {this, &RandomBoxItem_new::buyRandomBox});
}

// While a question was open, a membership may have ended or a discount in another currency begun.
void RandomBoxItem_new::buyRandomBox()
{
    if (!order_.forMembers) click();
    if (order_.checkMembership() && order_.checkFunds(kShortOfCash) && order_.checkStorage()) order_.place();
}

void RandomBoxItem_new::buyMutiItem()
{
    constexpr int kAboveShop = 101;
    if (!order_.checkMembership() || !checkTown(box()->getTown())) return;
    auto window = make<randombox_multi_buy>(order_);
    bulkWindow_ = window;
    uiManager()->addUIChild(window, kAboveShop);
}

// The back key closes the shop below the pop-up, which mustn't stay behind over the town.
void RandomBoxItem_new::onExit()
{
    if (auto window = bulkWindow_.hold()) window->removeFromParent();
    RandomBoxItem::onExit();
}
