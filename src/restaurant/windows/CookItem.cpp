/*
 * Draws the card of one place in the kitchen and acts on its buttons. The cook's state at the
 * present server time picks one of three looks: an empty place that leads to the recipes, a dish
 * with its time left and a button to finish it at once, or a ready dish to collect. A timer runs
 * while the dish cooks; when the time has passed, it redraws the card through initBG(), which asks
 * for the state again.
 */
#include "restaurant/windows/CookItem.h"

#include "data/codes/ActionCodes.h"
#include "data/codes/CookCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Restaurant.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "data/util/TimeUnits.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "house/inventory/InventorySellObjectInfoView.h"
#include "net/requests/Act.h"
#include "restaurant/model/CookManager.h"
#include "restaurant/model/CookingItem.h"
#include "restaurant/model/ReceiptItem.h"
#include "restaurant/windows/CookingView.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr Spot kButton{Anchor::kBottom, {0, 18}};
constexpr float kTextLine = 112;
constexpr int kRemainingTag = 234;

// From one day on, only whole days and hours are shown: 200,000 seconds give 2 days and 7 hours,
// and the remaining 2,000 seconds are dropped.
std::string remainingText(int64_t seconds)
{
    if (seconds < kDay) return localeText(Text::kTimeLeftIs, cookTimeText(seconds));
    return formatText("%s %s", localeText(Text::kTimeLeftIs, localeText(Text::kDays, seconds / kDay)),
                      localeText(Text::kHours, seconds % kDay / kHour));
}

}  // namespace

CookItem::CookItem() = default;
CookItem::~CookItem() = default;

bool CookItem::setIteminfo(MapObj* cook)
{
    cook_ = as<CookingItem>(cook);
    if (cook_) initBG();
    return bool(cook_);
}

void CookItem::initBG()
{
    // The timer stops first, because it writes to remaining_, which goes away with the children.
    unschedule(&CookItem::UpdateRemainTime);
    removeAllChildren();
    addBack();
    switch (cook_->getState(dataManager()->getServerTimeByMSec())) {
        case CookingItem::Waiting:
            return initGoCooking();
        case CookingItem::Cooking:
            return showCooking();
        case CookingItem::Done:
            return showDone();
    }
}

void CookItem::initGoCooking()
{
    place(back(), "rest_ing_item_none@2x.png", {Anchor::kTop, {0, -54}}, Anchor::kTop);
    addButton(back(), this, {"rest_ing_btnGo", kButton, &CookItem::DoCooking, Anchor::kBottom});
}

void CookItem::showCooking()
{
    addDish(*cook_);
    // The price is −1 when the tables don't know the step, and then the button is left out.
    // recipe() is tested as well, so that a missing recipe doesn't show a price.
    if (const int price = callIf(recipe(), &ReceiptItem::getCompleteNowPrice); recipe() && price >= 0) {
        auto* finish =
            addButton(back(), this, {"rest_ing_btnFin", kButton, &CookItem::DoinstantCook, Anchor::kBottom});
        addLabel(finish, formatText("%d", price), {92, 36}, {.size = 26, .color = Ink::kDarkGreen},
                 Anchor::kMiddle);
    }
    place(back(), _createIcon(UIIcon::kProductTime, {}), {14, kTextLine}, Anchor::kLeft);
    remaining_ = addLabel(back(), "", {58, kTextLine}, {.size = 20}, Anchor::kLeft);
    remaining_->setTag(kRemainingTag);
    schedule(&CookItem::UpdateRemainTime, 1);
    // The first tick comes a second later, so the empty label is filled at once.
    UpdateRemainTime();
}

void CookItem::showDone()
{
    addDish(*cook_);
    addLabel(back(), localeText(Text::kDishReady), {Anchor::kBottom, {0, kTextLine}},
             {.size = 22, .width = 270, .align = Align::Centre, .height = 44}, Anchor::kMiddle);
    addButton(back(), this, {"rest_ing_btnComp", kButton, &CookItem::DoCompletedCook, Anchor::kBottom});
}

void CookItem::UpdateRemainTime()
{
    const int64_t left = secondsLeft(*cook_);
    if (left < 0) return initBG();
    remaining_->setString(remainingText(left));
    // Each fit starts from the full size, or a text that was shrunk would stay small when a
    // shorter one follows.
    remaining_->setScale(1);
    shrinkInto(remaining_, {226, 40});
}

// Looked up anew at each call; it can be null, so the callers test it.
ReceiptItem* CookItem::recipe() const { return cookManager()->findShownReceipt(cook_->getID()); }

void CookItem::tapped()
{
    // Asks for the state again, as the card may have been drawn before the dish was done.
    if (cook_->getState(dataManager()->getServerTimeByMSec()) != CookingItem::Cooking || !recipe()) return;
    click();
    uiManager()->openDoCooking(recipe(), this, cook_);
}

void CookItem::DoCooking()
{
    callIf(uiManager()->getCookingView(), &CookingView::DoSelectedTabButton, CookTab::kRecipes);
}

void CookItem::DoinstantCook()
{
    if (recipe()) askToFinish(cook_, recipe()->getCompleteNowPrice());
}

void CookItem::DoCompletedCook()
{
    const ReceiptItem* cooked = recipe();
    if (!cooked) return;
    callIf(uiManager()->getCookingView(), &CookingView::lockScreen);
    QuestProgress progress;
    progress.add(acCollectDish, cook_->getID(), 1);
    SoundUtil::playSound("effect_ExpUP");
    SoundUtil::playSound("effect_GoldUp");

    // The offset is added after the scaling, so it doesn't grow with UI_CONTENT_SCALE_FACTOR().
    const Point start =
        convertToWorldSpace(belowTop(0, 150)) * UINode::UI_CONTENT_SCALE_FACTOR() + Point{-80, -50};
    InventorySellObjectInfoView::addOverWindow(cooked, cooked->getCompleteGold(), start,
                                               cooked->getCompleteEXP())
        ->doCookCompleteInitial();

    const auto cooks = cookManager()->getcookVillager(cook_->getUid());
    userState()->requestcompletecook(cook_->getUid(), cook_->getCookingObjString(), cooks,
                                     progress.records());
}
