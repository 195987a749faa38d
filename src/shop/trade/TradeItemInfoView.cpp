/*
 * Shows one trade offer and carries out the trade. init() draws the fixed parts once, while
 * refreshAmount() rebuilds the stored amounts whenever a trade changes them. The trade button
 * starts a chain: startTrade() checks the conditions, the player confirms the payment,
 * checkSellLevel() may ask about upgraded objects, and commitTrade() sends the request. That last
 * step takes the objects out of the storage before the server has answered, and awaitsReply_
 * blocks a new start until the reply comes.
 */
#include "shop/trade/TradeItemInfoView.h"

#include "data/codes/ShopCodes.h"
#include "data/codes/TownCodes.h"
#include "data/codes/texts/Shop.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "shop/trade/TradeOffer.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Card.h"
#include "ui/parts/ItemInfoPanel.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Price.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kLastStep = kFactoryUpgrades;  // objects with a higher upgrade step can't be traded
constexpr int kSpendCash = 10000, kShortOfCash = 10001, kUseUpgraded = 10002;

constexpr Color kQuiet{116, 101, 90};

// The columns of the panel: the reward, then the two objects that the player must give
constexpr struct {
    // addAmount() runs only for the columns of the wanted objects, so the reward's `amountX` of 0
    // is not read.
    float middle, pictureHeight, nameX, nameWidth, amountX;
} kColumns[] = {{152, 222, 15, 244, 0}, {410, 193, 308, 208, 322}, {642, 193, 540, 208, 554}};

int stored(const MapObj* item, int step)
{
    // A negative amount counts as 0. Otherwise one stack could lower the sum in owned(), or
    // takeOut() could try to remove a negative amount.
    return std::max(callIf(dataManager()->getStorageData(item->getObjID(), step), &MapObj::getAmount), 0);
}

int64_t owned(const MapObj* item)
{
    // The sum has 64 bits, because several int amounts together can exceed the range of an int.
    int64_t sum = 0;
    for (int step = 0; step <= kLastStep; ++step) sum += stored(item, step);
    return sum;
}

// Takes the wanted amount out of the storage, the lowest upgrade step first. Returns the parts taken from
// each stack.
std::vector<Ref<MapObj>> takeOut(const MapObj* wanted)
{
    std::vector<Ref<MapObj>> taken;
    // With 5 wanted, 3 stored at step 0 and 4 at step 1, the first round takes 3, the second takes
    // 2, and `left` reaches 0. If the storage holds less than wanted, the result simply falls
    // short, so startTrade() compares the totals beforehand.
    for (int step = 0, left = wanted->getAmount(); step <= kLastStep && left > 0; ++step) {
        int amount = std::min(stored(wanted, step), left);
        if (amount == 0) continue;
        auto part = MapObj::mapObjWithMapObj(dataManager()->getStorageData(wanted->getObjID(), step));
        part->setAmount(amount);
        dataManager()->removeItemFromStorage(part, amount);
        // Each part keeps its own step and amount. The request lists them one by one, and a
        // refused trade puts back exactly these parts.
        taken.push_back(part);
        left -= amount;
    }
    return taken;
}

}  // namespace

TradeItemInfoView::TradeItemInfoView() = default;
TradeItemInfoView::~TradeItemInfoView() = default;

bool TradeItemInfoView::init(Dictionary* offer, MapObj* reward, Array* wanted)
{
    if (!offer || !reward || !ModalView::init("recycle_detail_bg@2x.png")) return false;
    offer_ = offer;
    reward_ = reward;
    wanted_ = all<MapObj>(wanted);
    // One of the three columns belongs to the reward, so at most 3 - 1 = 2 wanted objects remain.
    // A third one would read past the end of kColumns in addItem() and addAmount().
    wanted_.resize(std::min(wanted_.size(), std::size(kColumns) - 1));
    // The dimmer is fully transparent. Its callback closes only the detail panel and leaves the
    // window open.
    addDimmer(this, -1, {this, &TradeItemInfoView::closeDetail})->setOpacity(0);
    panel()->setPosition(panel()->getPosition() - Point{0, 35});

    place(panel(), "recy_title@2x.png", fromTop(0, 27), Anchor::kBottomLeft);
    addLabel(panel(), localeText(Text::kTradeHint), {65, 43}, {.size = 22, .width = 700, .height = 26});
    float halfClose = pictureSize("C_btnClose_D@2x.png").width / 2;
    addButtons(panel(), this,
               {{"recycle_detailBtnBuy", fromTop(312, 374), &TradeItemInfoView::startTrade},
                {"archive_btnDetail", fromTop(216, 204), &TradeItemInfoView::opengrdient},
                {"C_btnClose", fromTopRight(halfClose + 10, -20),
                 [] { uiManager()->closeTradeItemInfoView(); }, Anchor::kMiddle}},
               1);
    addItem(reward, 0);
    if (hasSize(reward))
        addOutlinedLabel(panel(), sizeText(reward), fromTop(28, 240),
                         {.width = 80, .color = Ink::kPaleGreen, .edge = Ink::kMetEdge});
    TradeOffer::addPeriod(panel(), offer, fromTop(17, 293), Anchor::kTopLeft, 270, 290);
    makeCost();
    for (size_t i = 0; i < wanted_.size(); ++i) addItem(wanted_[i], i + 1);
    // A single wanted object leaves the last column free, and this text fills it.
    if (wanted_.size() == 1)
        addLabel(panel(), localeText(Text::kTradeNeedsNoMore), fromTop(kColumns[2].middle, 190),
                 {.size = 22, .width = 180, .align = Align::Centre, .color = kQuiet}, Anchor::kMiddle);
    refreshAmount();
    return true;
}

void TradeItemInfoView::addItem(const MapObj* item, size_t column)
{
    auto& at = kColumns[column];
    // A wide picture scaled to the full height would reach into the next column, so its width is limited too.
    place(panel(), filling(shopPicture(item->getRes_id()), {at.nameWidth, at.pictureHeight}),
          fromTop(at.middle, 276), Anchor::kBottom);
    addOutlinedLabel(panel(), dataManager()->getLocaleItemName(item->getObjID()), fromTop(at.nameX, 35),
                     {.width = at.nameWidth, .align = Align::Centre}, Anchor::kTopLeft, 5);
}

void TradeItemInfoView::makeCost()
{
    constexpr int kOnButton = 5;
    auto addCaption = [this](const char* key, float down, Color color) {
        addLabel(panel(), localeText(key), fromTop(42, down), {22, 100, Align::Left, color, 46},
                 Anchor::kLeft);
    };
    auto addIcon = [this](Price price, Spot at, int z = 0) {
        return place(panel(), priceIcon(price.currency), at, Anchor::kTopLeft, z);
    };

    // A reward that has no usual price is shown with 0 hearts.
    Price usual = priceOf(reward_).value_or(Price{Currency::Hearts, 0});
    addCaption(Text::kTradeUsualPrice, 359, kWhite);
    addIcon(usual, fromTop(144, 340));
    addLabel(panel(), shortPrice(usual.amount), fromTop(194, 347), {22, 88, Align::Left, kWhite});

    // This price appears twice, once in the text lines and once on the trade button. The second
    // copy gets a higher z order so that the button doesn't cover it.
    Price price = TradeOffer::price(offer_);
    std::string amount = shortPrice(price.amount);
    Color color = TradeOffer::priceColor(price);
    addCaption(Text::kTradePrice, 426, Ink::kBrown);
    addIcon(price, fromTop(144, 406));
    addLabel(panel(), amount, fromTop(194, 411), {30, 88, Align::Left, color});
    addLabel(panel(), amount, fromTop(404, 403), {30, 104, Align::Centre, color}, Anchor::kTopLeft,
             kOnButton);
    if (Node* icon = addIcon(price, fromTop(348, 392), kOnButton)) icon->setScale(1.38f);
}

void TradeItemInfoView::refreshAmount()
{
    // All amounts hang on one node, so discarding it clears the old labels and check marks
    // together. The rest of the window stays as it is.
    discard(amounts_);
    amounts_ = place(panel(), make<Node>(), {0, 0}, Anchor::kBottomLeft);
    // With the size of the panel, fromTop() gives the same places on this node as on the panel
    // itself.
    amounts_->setContentSize(panel()->getContentSize());
    for (size_t i = 0; i < wanted_.size(); ++i) addAmount(wanted_[i], i + 1);
}

void TradeItemInfoView::addAmount(const MapObj* wanted, size_t column)
{
    constexpr int kFirstCountTag = 20000, kFirstCheckTag = 30000;
    int index = int(column) - 1;
    float x = kColumns[column].amountX;
    int64_t has = owned(wanted);
    // At least one object must be stored, even if the offer wants 0. This matches the
    // std::max(amount, 1) in startTrade(), so the check mark and the trade button agree. With 3
    // wanted and 2 stored, the text is red and there is no check mark.
    bool enough = has > 0 && has >= wanted->getAmount();
    std::string count = countUpTo(has, kStackLimit);
    addLabel(amounts_.get(),
             has > 0 ? localeText(Text::kTradeOwned, count) : localeText(Text::kTradeNoneOwned),
             fromTop(x, 292), {22, 194, Align::Centre, enough ? Ink::kBrown : Ink::kRed})
        ->setTag(kFirstCountTag + index);
    addLabel(amounts_.get(), localeText(Text::kTradeNeeds, getCurrencyFormat(wanted->getAmount())),
             fromTop(x, 332), {22, 194, Align::Centre, kQuiet});
    if (!enough) return;
    // place() may give no node, so the tag is set through callIf().
    callIf(place(amounts_.get(), "albumCondition_labelCheck@2x.png", fromTop(x + 97, 180), Anchor::kMiddle),
           &Node::setTag, kFirstCheckTag + index);
}

void TradeItemInfoView::opengrdient()
{
    // An open panel is removed first, so pressing the button again doesn't stack a second one.
    closeDetail();
    auto detail = make<ItemInfoPanel>(reward_.get(), false);
    detail_ = place(panel(), detail, fromTop(8, 84), Anchor::kTopLeft, 200);
    detail->keepBelow(fromTop(0, 64).on(panel()).y);
}

void TradeItemInfoView::closeDetail() { discard(detail_); }

// ---------------------------------------------------------------- Trading

void TradeItemInfoView::startTrade()
{
    closeDetail();
    // A trade that waits for its reply has already taken its objects, and a refusal would put them
    // back. A second trade in between would count on amounts that are not settled.
    if (awaitsReply_) return;
    // The checks go from the wanted objects to the room for the reward and then to the funds.
    // Nothing has been taken out of the storage at this stage, so an early return has nothing to
    // put back.
    auto isShort = [](auto& item) { return owned(item) < std::max(item->getAmount(), 1); };
    if (std::ranges::any_of(wanted_, isShort))
        return THAlertView::notify(localeText(Text::kNotEnoughForTrade));
    if (!dataManager()->canStoreObject2(reward_))
        return THAlertView::notify(localeText(Text::kStorageFullForThis));
    auto leave = [] {
        uiManager()->closeTradeItemInfoView();
        uiManager()->closeTradeShopView();
    };
    Price price = TradeOffer::price(offer_);
    if (checkFunds(price, leave, kShortOfCash))
        confirmPayment(price, {this, &TradeItemInfoView::checkSellLevel}, kSpendCash);
}

void TradeItemInfoView::checkSellLevel()
{
    // If step 0 alone covers every wanted amount, takeOut() won't reach an upgraded object and no
    // question is needed. With 5 wanted, 5 at step 0 trade at once, but 4 at step 0 and 1 at step
    // 1 make the window ask first.
    if (std::ranges::all_of(wanted_, [](auto& item) { return stored(item, 0) >= item->getAmount(); }))
        return commitTrade();
    THAlertView::ask(localeText(Text::kTradeUpgradedObjects), {this, &TradeItemInfoView::commitTrade},
                     kUseUpgraded);
}

// Takes the objects out of the storage at once, and puts them back if the server refuses the trade. The reply
// brings the new balance.
void TradeItemInfoView::commitTrade()
{
    std::vector<Ref<MapObj>> taken;
    for (auto& item : wanted_) std::ranges::copy(takeOut(item), std::back_inserter(taken));
    auto stuff = make<Array>();
    // Two objects with the id 120 at upgrade step 1 become "120|1|2". An object taken from several
    // stacks has one such entry for each stack.
    for (auto& part : taken)
        stuff->add(formatText("%d|%d|%d", part->getObjID(), part->getUserUpgradeStep(), part->getAmount()));

    auto trade = make<Dictionary>();
    trade->set("objSeq", offer_->text("id"));
    trade->set("ordTp", std::string(Coding::kLetter.encode(TradeOffer::price(offer_).currency)));
    trade->set("stuff", stuff);
    // This must be set before the request. If the reply came during the call, setting it
    // afterwards would leave the trade button blocked.
    awaitsReply_ = true;
    // The window may be closed before the reply comes. The callback therefore owns the taken parts
    // and can put them back without the window, which it reaches only through a weak reference.
    userState()->requestBuyTradeItem(trade, [window = Weak<TradeItemInfoView>(this), taken](bool accepted) {
        if (!accepted) {
            for (auto& part : taken) dataManager()->addItemToStorage(part, part->getAmount());
        }
        if (!window) return;
        window->awaitsReply_ = false;
        window->refreshAmount();
    });
    // Shows the reduced amounts at once. The callback refreshes them again, because a refusal
    // restores the storage.
    refreshAmount();
}
