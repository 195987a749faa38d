/*
 * Draws one wardrobe row from an outfit record and turns taps on its buttons into requests to
 * userState(). setItem() has to run first, since it stores the record and the background picture
 * on which the button methods draw. What the row shows follows from isOwned(), canBuy() and
 * canSell(). A row is drawn once from the record's state at that moment, so the buy and sell
 * handlers test the same conditions again when tapped.
 */
#include "villager/wardrobe/VillagerClothItem.h"

#include "data/codes/texts/General.h"
#include "data/codes/texts/House.h"
#include "data/codes/texts/Shop.h"
#include "data/records/VilClothData.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/parts/Price.h"
#include "ui/parts/Purchase.h"
#include "villager/album/VillagerPictures.h"
#include "villager/wardrobe/ClothParts.h"

namespace {

// The buy button, the wear button and the check mark take turns at the upper place; selling has
// the lower one, 108 further along.
constexpr Spot kUpperButton = fromTop(526, 10), kLowerButton = fromTop(526, 118);
constexpr int kAskBuy = 324, kAskSell = 325;

// An outfit that a villager wears can only be sold while the player owns another one of the same kind.
bool canSell(const VilClothData& cloth)
{
    // With the sell flag set, a worn outfit with count 1 gives false and with count 2 gives true.
    // One that isn't worn needs only the flag.
    return cloth.getVilClothSellAble() &&
           (!cloth.getVilClothUserNowCloth() || cloth.getVilClothUserCnt() > 1);
}

}  // namespace

VillagerClothItem::VillagerClothItem() = default;
VillagerClothItem::~VillagerClothItem() = default;

bool VillagerClothItem::isOwned() const
{
    // A default outfit counts as owned even with a count of 0, so its row offers wearing and
    // selling instead of a price.
    return cloth_->getVilClothUserCnt() > 0 || cloth_->getVilClothDefault() == 1;
}

Price VillagerClothItem::price() const
{
    // A buy type that the code table can't decode falls back to hearts, so callers get a usable
    // currency in any case.
    return {Coding::kBuyType.decode(cloth_->getVilClothBuyType()).value_or(Currency::Hearts),
            cloth_->getVilClothBuyCash()};
}

// An amount of 0 means that the outfit can't be bought, not that it is free.
bool VillagerClothItem::canBuy() const { return price().amount != 0 && canPay(price()); }

// ---------------------------------------------------------------- Building the row

void VillagerClothItem::setItem(VilClothData* cloth)
{
    // The record has to be stored before the next line, because isOwned() and price() read it from
    // cloth_.
    cloth_ = cloth;
    auto back = pictureOrBlank(formatText("albumProfile_clothes_itemBg_%s@2x.png", isOwned() ? "On" : "Off"));
    background_ = place(this, back, {0, 10}, Anchor::kBottomLeft, -1);
    // The picture sits 10 above the row's bottom and the row is 10 higher than it, which leaves a
    // gap between rows: a picture of 150 makes a row of 160. getBGContentSize() reports this
    // height.
    setContentSize({back->getContentSize().width, back->getContentSize().height + 10});

    addVillagerPicture(back, cloth->getVilClothResId(), fromTop(32, 12), 1.2f);
    // The badge starts with the second copy; a count of 0 or 1 shows none.
    if (int count = cloth->getVilClothUserCnt(); count > 1) {
        addOutlinedLabel(place(back, "albumProfile_clothes_countBg@2x.png", fromTop(8, 8)),
                         localeText(Text::kTimes, getCurrencyFormat(count)), fromMiddle(0, 4),
                         {.size = 22, .width = 100, .align = Align::Centre, .edge = {162, 45, 6}},
                         Anchor::kMiddle);
    }
    addOutlinedLabel(back, cloth->getVilClothName(), fromTop(184, 17),
                     {.size = 26, .width = 280, .height = 28});
    addGradeStars(back, cloth->getVilClothGrade(), 186);
    addBuffText(back, cloth->getVilClothId(), BuffText::kLineEach, fromTop(184, 105),
                {.width = 334, .color = isOwned() ? Ink::kBuff : Color{83, 56, 66}, .height = 96});
    setButtonMenu();
}

void VillagerClothItem::setButtonMenu()
{
    // An outfit that isn't owned gets the buy button alone; the return skips the wear and sell
    // buttons.
    if (!isOwned()) {
        return setBuyInfo(
            addButton(background_, this,
                      {"albumProfile_clothes_btnBuy", kUpperButton, &VillagerClothItem::doBuyCloth}));
    }
    // A worn outfit has plain pictures where the wear button would be, so it can't be put on twice
    // from here.
    if (cloth_->getVilClothUserNowCloth()) {
        place(background_, {{"albumProfile_clothes_check@2x.png", fromTop(118, 140)},
                            {"albumProfile_clothes_checkTxt@2x.png", kUpperButton}});
    } else {
        addButton(background_, this,
                  {"albumProfile_clothes_btnUse", kUpperButton, &VillagerClothItem::doChangeCloth});
    }
    addButton(background_, this,
              {.name = "albumProfile_clothes_btnSell",
               .at = kLowerButton,
               .call = &VillagerClothItem::doSellCloth,
               .grey = !canSell(*cloth_)});
}

void VillagerClothItem::setBuyInfo(Node* button)
{
    auto [currency, amount] = price();
    // Icon and amount are children of the button, so their places are measured from it. Both
    // change their look when canBuy() is false.
    place(button, priceIcon(currency, !canBuy()), fromTop(34, 85), Anchor::kTopLeft, 1);
    addLabel(button, shortPrice(amount), fromTop(20, 124),
             {26, 74, Align::Centre, canBuy() ? kBlack : Ink::kRed, 30}, Anchor::kTopLeft, 1);
}

// ---------------------------------------------------------------- Buying, wearing and selling

// The questions refer to the outfit by its id, because a reply may replace the rows while a question is open.
void VillagerClothItem::doBuyCloth()
{
    // Without enough of the currency no question is asked; the player is told what is lacking.
    if (!canBuy()) return explainShortage(price());
    // A purchase for cash gets a question about the amount, any other one a question that names
    // the outfit.
    bool forCash = price().currency == Currency::Cash;
    THAlertView::ask(
        forCash ? cashQuestion(price().amount) : localeText(Text::kBuyCloth, cloth_->getVilClothName()),
        [id = cloth_->getVilClothId()] { userState()->sendVillagerBuyCloth(id); }, kAskBuy);
}

void VillagerClothItem::doSellCloth()
{
    if (!canSell(*cloth_)) return THAlertView::notify(localeText(Text::kClothNotForSale));
    int64_t gold = cloth_->getVilClothSellCash();
    // The sale ends here, before the question, if its gold has no room.
    if (!checkRoomForGold(gold)) return;
    auto sell = [id = cloth_->getVilClothId()] {
        // A second finger may have put it on before the question came.
        const VilClothData* cloth = dataManager()->getVilClothData(id);
        // The record is looked up anew by id, as it may be gone by the time of the answer; then it
        // counts as not for sale.
        if (!cloth || !canSell(*cloth)) return THAlertView::notify(localeText(Text::kClothNotForSale));
        SoundUtil::playSound("effect_GoldUp");
        userState()->sendVillagerSellCloth(id);
    };
    THAlertView::ask(localeText(Text::kSellStored, getCurrencyFormat(gold)), sell, kAskSell);
}

void VillagerClothItem::doChangeCloth()
{
    // Wearing is sent at once, without a question or a check.
    userState()->sendVillagerChangeCloth(cloth_->getVilClothVillId(), cloth_->getVilClothId());
}
