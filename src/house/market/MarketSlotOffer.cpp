/*
 * Shows the price of extra stall slots on a card and takes the player through the purchase.
 * setMarketSlotInfo must run first, as it fills in the currency, price and slot count that the
 * later steps read. A press of the button leads through the confirm dialog to buy, which either
 * starts a ShowCashEffect or opens an NPC notice about the shortage. That notice answers through
 * npcBtnSelected.
 */
#include "house/market/MarketSlotOffer.h"

#include "data/codes/Dialogs.h"
#include "data/codes/Languages.h"
#include "data/codes/texts/General.h"
#include "data/store/DataManager.h"
#include "data/text/StringTable.h"
#include "data/util/SoundUtil.h"
#include "town/effects/ShowCashEffect.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Price.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr CurrencyCoding<const char*> kButtons{"selfMarket_item_btnBuy_gold", "selfMarket_item_btnBuy_seed",
                                               "selfMarket_item_btnBuy_heart"};
constexpr CurrencyCoding<const char*> kPaySounds{"effect_GoldDown", "effect_SeedDown", "effect_HeartDown"};

std::string descriptionKey(int language) { return languageColumn("marketcountdesc", language); }

}  // namespace

void MarketSlotOffer::setMarketSlotInfo(const Dictionary* offer)
{
    constexpr Color kInk{1, 102, 46};
    int language = dataManager()->getLanguage();
    std::string key = descriptionKey(language);
    showBackground("selfMarket_item_buy@2x.png");
    // An offer without a description in the player's language falls back to the English one.
    addLabel(background_.get(), offer->text(offer->has(key) ? key : descriptionKey(Language::kEnglish)),
             {Anchor::kTop, {0, language == Language::kThai ? -86.f : -92.f}},
             {.size = 20, .width = 120, .align = Align::Centre, .color = kInk}, Anchor::kTop);

    // An unknown buytype leaves the card without a button, so nothing can be bought with the
    // default currency and a price of 0.
    auto currency = Coding::kBuyType.decode(offer->integer("buytype"));
    if (!currency) return;
    currency_ = *currency;
    price_ = offer->integer("value1");
    slots_ = offer->integer("addcount");
    button_ = addButton(background_.get(), this,
                        {kButtons.encode(currency_),
                         {Anchor::kBottom, {0, 12}},
                         &MarketSlotOffer::askToBuy,
                         Anchor::kBottom});
    addCaption(button_.get(), shortPrice(price_), {.edge = Ink::kOliveEdge}, {18, 2});
}

void MarketSlotOffer::askToBuy() { confirmPayment({currency_, price_}, {this, &MarketSlotOffer::buy}); }

void MarketSlotOffer::buy()
{
    if (!canPay({currency_, price_})) {
        SoundUtil::playSound("UI_notice_NPC");
        return uiManager()->showNPC(Npc::kGuide, shortageText(currency_), NpcButton::kOk, this);
    }
    SoundUtil::playSound(kPaySounds.encode(currency_));
    // The effect sends the request. The reply rebuilds the stall, unless the reply is malformed.
    auto effect = make<ShowCashEffect>(-price_, slots_, Coding::kCashType.encode(currency_));
    place(background_.get(), effect, fromMiddle(0, 0), Anchor::kMiddle, 1);
    // The button is off while the effect runs, so a second press cannot start another payment. If
    // the cell is still there afterwards, the delayed call turns the button on again.
    button_->setEnabled(false);
    runAction(
        sequence({delay(ShowCashEffect::kSeconds), call({this, [this] { button_->setEnabled(true); }})}));
}

void MarketSlotOffer::npcBtnSelected()
{
    // Closing the market view can release this cell, but currency_ is still read below. The
    // reference keeps the cell alive until the method ends.
    Ref<MarketSlotOffer> alive = this;
    uiManager()->closeNPC();
    uiManager()->closeMarketView();
    if (currency_ == Currency::Cash) openCashShop();
}
