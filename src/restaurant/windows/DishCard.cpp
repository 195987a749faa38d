/*
 * Draws the parts that the cards and the cook dialog share, and holds the payment steps they have
 * in common. Both use addDishPicture and addStars, so a dish looks alike in either place. Cash
 * payments go through askToPayCash, which checks the funds before it asks; askToFinish builds on
 * it to end a cook early.
 */
#include "restaurant/windows/DishCard.h"

#include "data/codes/CookCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Town.h"
#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "restaurant/model/CookingItem.h"
#include "restaurant/windows/CookingView.h"
#include "ui/kit/TimeTexts.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

void DishCard::addBack() { setBackground("rest_item_bg@2x.png", {10, 43}); }

Sprite* DishCard::addDish(const Dish& dish, bool grey)
{
    initName(dish.getID());
    addRequirement(localeText(Text::kLevel, dish.getUpgradeStep()), true, 0, 102);
    addStars(back(), dish, {Anchor::kTop, {0, -48}});
    return addDishPicture(back(), dish, {Anchor::kTop, {0, -54}}, grey);
}

// Scales by height, so that pictures of different sizes look equally tall: one of 388 gets a scale
// of 0.5. Returns null when the picture couldn't be placed.
Sprite* addDishPicture(Node* parent, const Dish& dish, Spot top, bool grey)
{
    constexpr float kHeight = 194;
    Sprite* picture =
        place(parent, grey ? greyGoodsPicture(dish.getID()) : goodsPicture(dish.getID()), top, Anchor::kTop);
    if (picture) picture->setScale(kHeight / picture->getContentSize().height);
    return picture;
}

void addStars(Node* parent, const Dish& dish, Spot top)
{
    constexpr float kApart = 32;
    constexpr int kMost = 8;
    const int stars = std::clamp(dish.getGrade(), 0, kMost);
    for (int i = 0; i < stars; ++i) {
        // Centres the row on the spot: three stars sit at -32, 0 and 32, two at -16 and 16.
        const Point offset{(float(i) - float(stars - 1) / 2) * kApart, 0};
        place(parent, "albumProfile_clothes_iconStar_On@2x.png", {top.corner, top.offset + offset},
              Anchor::kTop, 1);
    }
}

int64_t secondsLeft(const CookingItem& cook) { return cook.getEndTime() / 1000 - serverSeconds(); }

// Smaller units are dropped, not rounded: 3725 seconds give 1 hour and 2 minutes, 119 seconds give
// 1 minute.
std::string cookTimeText(int64_t seconds)
{
    if (seconds >= kHour) return localeText(Text::kShortHoursMinutes, seconds / kHour, seconds / 60 % 60);
    return seconds >= 60 ? localeText(Text::kMinutes, seconds / 60) : localeText(Text::kSeconds, seconds);
}

Ref<Dictionary> orderOf(const MapObj& item, Currency currency)
{
    auto order = make<Dictionary>();
    order->set("objSeq", std::to_string(item.getObjID()));
    order->set("ordTp", std::string(Coding::kLetter.encode(currency)));
    return order;
}

void leaveRestaurant()
{
    // Saved first, while the list that knows the position still exists.
    callIf(uiManager()->getCookingView(), &CookingView::SaveCurrentPoz);
    uiManager()->closeDoCooking();
    uiManager()->closeCookingView();
}

void askToPayCash(int price, Call<> pay, int questionTag, int shortTag)
{
    const Price cash{Currency::Cash, price};
    if (checkFunds(cash, leaveRestaurant, shortTag)) confirmPayment(cash, std::move(pay), questionTag);
}

void askToFinish(CookingItem* cook, int price)
{
    constexpr int kQuestion = 24, kShort = 25;
    auto finish = [cook] {
        // The time is checked when the player agrees, not when the question opens, so a dish with
        // 0 seconds left is no longer paid for.
        if (secondsLeft(*cook) > 0) {
            auto order = cook->getCookingInstantObjData();
            order->set("ordTp", "C");
            userState()->requestinstantCook(order, nullptr);
        } else {  // it has finished while the question was open
            callIf(uiManager()->getCookingView(), &CookingView::DoSelectedTabButton, CookTab::kDishes);
        }
        uiManager()->closeDoCooking();
    };
    askToPayCash(price, {cook, finish}, kQuestion, kShort);
}
