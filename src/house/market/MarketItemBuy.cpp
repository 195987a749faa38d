#include "house/market/MarketItemBuy.h"

#include <cmath>

#include "data/codes/HouseCodes.h"
#include "data/codes/Languages.h"
#include "data/codes/Modes.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "house/market/MarketSearchItem.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/parts/Avatar.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kButtonTag = 8237;

std::string ownedText(int goodsId)
{
    constexpr int kMostShown = 999'999;
    int owned = dataManager()->existItemInInven(std::to_string(goodsId));
    return localeText("0329", owned > kMostShown ? "999,999+" : getCurrencyFormat(owned));
}

// What the listing fetches above the shop's price.
int64_t markup(const MarketItemdata& listing)
{
    float shopPrice = float(listing.unitPrice()) * 100 / float(std::max(listing.getRatio(), 1));
    return listing.getQty() * (listing.unitPrice() - static_cast<int64_t>(std::ceil(shopPrice)));
}

}  // namespace

// ---------------------------------------------------------------- Buying

void MarketItemBuy::DoInit(MarketItemdata* listing)
{
    listing_ = listing ? Ref<MarketItemdata>(listing) : make<MarketItemdata>();
    available_ = available_ && listing;
    MakePanel();
}

void MarketItemBuy::DoInit(MarketItemdata* listing, const Dictionary* seller)
{
    if (listing && seller) {
        sellerLevel_ = seller->text("lv");
        sellerPicture_ = seller->text("pic");
        available_ = seller->text("get") == "Y";
        listing->setState(available_ ? MarketItemdata::OnSale : MarketItemdata::Sold);
        if (auto* cell = listing->getSearchItem()) cell->SetState(available_);
    }
    DoInit(listing);
}

void MarketItemBuy::openListing(const std::string& title)
{
    openPage("selfMarket_detail_bg@2x.png", 74, title, listing().getObjSeq());
}

void MarketItemBuy::MakePanel()
{
    constexpr Color kNoticeInk{123, 103, 104};
    openListing("4152");
    if (listing().hasPassword()) place(page(), "shop_lock_icon@2x.png", fromTop(40, 98), Anchor::kMiddle);
    addShortRow(106, "4153", ownedText(listing().getObjSeq()));
    addLabel(page(), localeText(noticeKey()), fromTop(150, 132),
             {.size = 20, .width = 300, .color = kNoticeInk, .height = 62});
    addRow(226, "4140", getCurrencyFormat(listing().unitPrice()));
    addRow(264, "4141", localeText("0329", listing().getQty()));
    addRow(302, "4154", getCurrencyFormat(listing().getPrice()),
           listing().getPrice() > dataManager()->getUserGold() ? Ink::kShort : kPriceBlue);
    MakeButton();
}

void MarketItemBuy::MakeButton()
{
    bool locked = listing().hasPassword() && !pin_;
    Button<MarketItemBuy> button{locked ? "selfMarket_detail_btnBuyPass" : "selfMarket_detail_btnBuy",
                                 kButtonSpot, &MarketItemBuy::DoBuy, Anchor::kBottom};
    button.grey = !available_ || dataManager()->getUserGold() < listing().getPrice();
    if (button.grey)
        button.call = [this] { THAlertView::notify(localeText(available_ ? "4165" : "4188")); };
    else if (locked)
        button.call = [] { uiManager()->openPasswordPad(nullptr); };
    page()->removeChildByTag(kButtonTag);
    if (auto* menu = addButtons(page(), this, {button})) menu->setTag(kButtonTag);
}

bool MarketItemBuy::UpdateValue()
{
    std::string typed = dataManager()->getPassword();
    if (typed.empty()) return true;
    if (!listing().passwordMatching(toInt(typed))) {
        THAlertView::notify(localeText("0385"));
        uiManager()->setViewMode(ViewMode::kPasswordPad);
        return false;
    }
    pin_ = toInt(typed);
    MakeButton();
    return true;
}

void MarketItemBuy::DoBuy()
{
    std::string pin = pin_ ? std::to_string(getScramblePass(*pin_)) : "";
    int id = listing().getMkid(), goods = listing().getObjSeq(), count = listing().getQty();
    if (dataManager()->isMyTown()) {
        int where = uiManager()->isOpenedMarketSearchView() ? BuyPlace::kSearch : BuyPlace::kMarketPlace;
        userState()->requestBuyMakrketItem(id, "", goods, count, where, pin, listing().getUID(),
                                           heldListing());
    } else {
        userState()->requestBuyMakrketItem(id, dataManager()->getTownUserName(), goods, count,
                                           BuyPlace::kFriendsStall, pin, toInt(dataManager()->getFUID()),
                                           nullptr);
    }
    closePanel();
}

void MarketItemBuy::closePanel() { uiManager()->closeFrnMarketItembuy(); }

void MarketItemBuy::onExit()
{
    dataManager()->setPassword("");
    GoodsPanel::onExit();
}

// ---------------------------------------------------------------- With the seller

void frnMarketBuyBysearchView::MakePanel()
{
    constexpr Size kThumb{94, 94};
    constexpr Spot kThumbSpot{Anchor::kTop, {0, -124}};
    MarketItemBuy::MakePanel();
    Node* side = addSidePanel("selfMarket_fri_detail_seller_bg@2x.png", Side::Right, "4186");
    addButton(
        side, this,
        {"friendsProfile_bg@2x.png", kThumbSpot, &frnMarketBuyBysearchView::avatarSelect, Anchor::kMiddle});
    if (auto* thumb = place(side, make<Avatar>("social_thumb_none@2x.png"), kThumbSpot, Anchor::kMiddle)) {
        fitInto(thumb, kThumb);
        thumb->load(sellerPicture_);
    }
    addLabel(side, "Lv." + sellerLevel_, {Anchor::kTop, {0, -206}}, {}, Anchor::kMiddle);
}

void frnMarketBuyBysearchView::avatarSelect()
{
    socialManager()->getFriendMiniProfile(std::to_string(listing().getUID()));
}

// ---------------------------------------------------------------- Withdrawing

void MarketItemSellCancel::MakePanel()
{
    openListing("4147");
    auto* foot =
        place(page(), "selfMarket_detail_bottom_bg@2x.png", {Anchor::kBottom, {0, 28}}, Anchor::kTop, -1);
    addLabel(foot, localeText("4150"), fromMiddle(0, -10),
             {.size = 20, .width = 380, .align = Align::Centre, .height = 44}, Anchor::kMiddle);

    int language = dataManager()->getLanguage();
    bool ownWord = language == Language::kEnglish || language == Language::kSpanish;
    addShortRow(106, "4148", getCurrencyFormat(markup(listing())));
    addShortRow(140, "4143", getCurrencyFormat(listing().getFee()));
    addShortRow(174, "4144", getCurrencyFormat(listing().getDepsit()));
    addRow(226, "4140", getCurrencyFormat(listing().unitPrice()));
    addRow(264, ownWord ? "0158" : "4141", localeText("0329", listing().getQty()));
    addRow(302, "4149", getCurrencyFormat(listing().getPrice()), kPriceBlue);
    if (listing().hasPassword()) addPinPanel(listing().getDecryptPassword());
    addButton(page(), this,
              {"selfMarket_detail_btnCancel", kButtonSpot, &MarketItemSellCancel::DoCancel, Anchor::kBottom});
}

void MarketItemSellCancel::DoCancel()
{
    THAlertView::ask(localeText("4159", getCurrencyFormat(listing().getDepsit())),
                     {this, [this] {
                          userState()->requestCancelMakrketItem(heldListing());
                          click();
                          closePanel();
                      }});
}

void MarketItemSellCancel::closePanel() { uiManager()->closeMarketItemCancel(); }
