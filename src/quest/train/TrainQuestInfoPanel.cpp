/*
 * Lets the player load one wagon, with goods from the inventory or with cash, and shows what that
 * earned or cost. The first press uses up the panel's buttons: carrying sends the request at once,
 * paying asks for confirmation first, and the market button leaves the station. The reply arrives
 * through showCashGoldInfo, which plays a short animation, closes the panel and updates the wagon.
 * Between request and reply sent_ is true, which tells the owning view that this panel is waiting.
 */
#include "quest/train/TrainQuestInfoPanel.h"

#include "data/codes/texts/General.h"
#include "data/codes/texts/Town.h"
#include "data/records/Buff.h"
#include "data/records/MapObj.h"
#include "data/records/TrainInfo.h"
#include "data/records/VilBuffData.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "quest/train/TrainBody.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Price.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr int kPassAlert = 1000;
}

bool TrainQuestInfoPanel::init()
{
    uiManager()->setIsTrainInfoPanelRemove(false);
    // Beside the wagon numbered kMostWagons the panel uses the left-hand bubble, and at() shifts
    // the contents by 14 units to match.
    bool onTheLeft = wagon_ == TrainInfo::kMostWagons;
    Sprite* bubble =
        place(this, onTheLeft ? "train_bgHave_Left@2x.png" : "train_bgHave@2x.png", {0, 0}, Anchor::kLeft);
    if (!bubble) return false;
    auto at = [=](float x, float down) { return fromTop(onTheLeft ? x - 14 : x, down); };

    int held = dataManager()->existItemInInven(std::to_string(article_->getObjID())),
        price = article_->getPassCnt();
    // Exactly the needed amount is enough: 5 held of 5 needed offers the carry button, 4 of 5 the
    // market button in the same place.
    bool enough = held >= article_->getNeedCnt();
    place(bubble, "train_storage@2x.png", at(32, 12));
    addLabel(bubble, localeText(Text::kCountOfTotal, held, article_->getNeedCnt()), at(84, 26),
             {.size = 22, .width = 112, .align = Align::Right, .height = 24});
    addButtons(bubble, this,
               {{enough ? "train_btnCarry" : "train_btnMarket", at(30, 60),
                 enough ? &TrainQuestInfoPanel::doCarry : &TrainQuestInfoPanel::doMarket},
                {.name = "train_btnPass",
                 .at = at(30, 122),
                 .call = &TrainQuestInfoPanel::doPass,
                 .grey = !canPay({Currency::Cash, price})}});
    addLabel(bubble, std::to_string(price), at(70, 140),
             {.size = 22, .width = 60, .align = Align::Centre, .color = trainPriceInk(price)});
    fadeInAll(bubble, 0.1f);
    return true;
}

void TrainQuestInfoPanel::doCarry()
{
    if (spendButtons()) load(false);
}

void TrainQuestInfoPanel::doPass()
{
    if (!spendButtons()) return;
    // Cash is checked again at the press, as the balance may have changed since init chose the
    // button's look.
    if (!canPay({Currency::Cash, article_->getPassCnt()})) return uiManager()->closeTrainQuestInfoPanel();
    THAlertView::ask(localeText(Text::kFinishForCash, article_->getPassCnt()), this, kPassAlert);
}

void TrainQuestInfoPanel::doMarket()
{
    if (!spendButtons()) return;
    uiManager()->closeTrainQuestView();
    uiManager()->openMarketView(InventoryTab::kMarket);
}

void TrainQuestInfoPanel::callbackTHAlertView(int, THAlertView_ButtonType button)
{
    // Any other answer closes the panel, because its buttons are already spent and it would be of
    // no more use.
    if (button == AlertButton::kOk)
        load(true);
    else
        uiManager()->closeTrainQuestInfoPanel();
}

void TrainQuestInfoPanel::load(bool withCash)
{
    sent_ = true;
    userState()->requestTrainQuestArticle(TrainInfo::ofSlot(slot_)->getTrainID(), slot_, wagon_, withCash);
}

int64_t TrainQuestInfoPanel::goldEarned() const
{
    Ref<MapObj> goods = MapObj::mapObjWithID(article_->getObjID());
    // The price is widened to 64 bits before the multiplication, so that a large load can't
    // overflow an int. Goods without a record count as 0 gold.
    return goods ? int64_t(withBuff(goods->getSell_gamecash(), kBuffSaleGold)) * article_->getNeedCnt() : 0;
}

void TrainQuestInfoPanel::showCashGoldInfo(bool paidCash)
{
    constexpr float kRise = 0.5f;
    constexpr int64_t kLongAmount = 100'000;
    sent_ = false;
    uiManager()->setIsTrainInfoPanelRemove(true);
    Node* gain = place(this, make<Node>(), {50, paidCash ? -10.0f : 52.0f});
    place(gain, paidCash ? "C_StatusIcon_Cash-@2x.png" : "C_StatusIcon_Gold+@2x.png", {0, 0});
    addOutlinedLabel(
        gain, paidCash ? std::to_string(article_->getPassCnt()) : getCurrencyFormat(goldEarned()), {42, -6},
        {.width = !paidCash && goldEarned() >= kLongAmount ? 100.0f : 90.0f, .align = Align::Centre});
    fadeOutAll(gain, kRise);
    // The rise lasts as long as the fade, so finish runs when the amount has faded out.
    gain->runAction(
        sequence({easeOut(moveBy(kRise, {0, 30}), kRise), call({this, &TrainQuestInfoPanel::finish})}));
}

void TrainQuestInfoPanel::finish()
{
    uiManager()->setIsTrainInfoPanelRemove(false);
    uiManager()->closeTrainQuestInfoPanel();
    uiManager()->trainWagonChange(slot_, wagon_);
}
