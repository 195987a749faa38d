/*
 * Fills the column at the right with its buttons and badges and runs the countdown of the offer in
 * the fourth slot. The constructor makes the buttons first and then sets the badges and the offer
 * to their starting state. While seconds are left, a timer on the menu updates the label here and
 * in the shop; at zero it stops and the offer can be tapped. refreshMarketMenu fills the fourth
 * slot later if it was left free.
 */
#include "hud/menus/MyTownRightMenu.h"

#include "data/codes/SocialCodes.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "shop/main/ShopView.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr Spot kGuestBook = fromTopRight(0, 104), kMessages = fromTopRight(0, 204),
               kBulk = fromTopRight(0, 304), kFourthSlot = fromTopRight(0, 424);
constexpr Spot kBadge = fromTop(-10, -6);
constexpr int kOfferTag = 2, kMostMessagesShown = 99;
}  // namespace

MyTownRightMenu::MyTownRightMenu()
{
    buttons()->setPositionX(40);
    Node* guestBook = addGuestBookButton();
    Node* messages =
        add(this, {"gnv_btnMessage", kMessages, &MyTownRightMenu::onMsgCenterSelected}, When::IdleAndLoaded);
    add(this, {"gnv_btnAll", kBulk, &MyTownRightMenu::onAtOnceSelected}, When::IdleAndLoaded);
    // Guests and players in the tutorial start with the fourth slot free.
    if (!dataManager()->isGuestMode() && !gameManager()->isTutorial()) addOffer();

    guestBadge_ = place(guestBook, "gnv_lableGuestB@2x.png", kBadge);
    messageBadge_ = place(messages, "gnv_lableMessage_Count@2x.png", kBadge);
    messageCount_ =
        addOutlinedLabel(messageBadge_, "", fromTop(22, 3),
                         {.width = 100, .align = Align::Centre, .edge = {162, 45, 6}}, Anchor::kTop);
    // These calls work on the badges, the label and the offer, so they come after all of them are
    // made.
    setGuestBadge(false);
    setMsgCenterBadge(0);
    tapJoyBtnRefresh();
}

Node* MyTownRightMenu::addGuestBookButton()
{
    if (!gameManager()->isGuestUser())
        return add(this, {"gnv_btnVisitor", kGuestBook, &MyTownRightMenu::onGuestBookSelected},
                   When::IdleAndLoaded);
    // A guest's tap leads to the account check in place of the guest book.
    auto explain = [] { checkAccount(); };
    return add(this, {.name = "gnv_btnVisitor_X@2x.png", .at = kGuestBook, .call = explain, .sound = kSilent},
               When::Loaded);
}

void MyTownRightMenu::addOffer()
{
    offer_ = add(this,
                 {.name = "gnv_btnTabjoy_D.png",
                  .at = kFourthSlot,
                  .call = &MyTownRightMenu::onTapJoy,
                  .tag = kOfferTag,
                  .sound = kSilent},
                 When::Loaded);
    if (!offer_) return;
    offer_->setSelectedImage(picture("gnv_btnTabjoy_P.png"));
    offer_->setDisabledImage(picture("gnv_btnTabjoy_Dis.png"));
    // A hidden offer still holds the slot, so refreshMarketMenu won't add a second button.
    offer_->setVisible(dataManager()->getShowPona());
    // The label is made only together with the offer, which is why other methods test offer_
    // alone.
    offerTime_ = addOutlinedLabel(
        offer_, "", {14, 36}, {.size = 25, .width = 40, .align = Align::Centre, .edgeWidth = 4, .height = 25},
        Anchor::kBottomLeft, 1);
}

// After the tutorial the free slot gets the button that it will have from now on.
void MyTownRightMenu::refreshMarketMenu()
{
    // With either button in place the slot is taken, and further calls do nothing. Otherwise a
    // guest gets the market and everyone else the offer.
    if (offer_ || market_) return;
    if (!dataManager()->isGuestMode()) {
        addOffer();
        return tapJoyBtnRefresh();
    }
    market_ =
        add(this,
            {.name = "gnv_btnMarket", .at = kFourthSlot, .call = [] { uiManager()->showMarketSearchTab(); }},
            When::Loaded);
    callIf(market_, &Node::setVisible, dataManager()->getShowPona());
}

void MyTownRightMenu::showMenu() { gameManager()->isTutorial() ? hideRightMenu() : showRightMenu(); }

void MyTownRightMenu::setEnabled(bool enabled)
{
    // Kept so that the timer can later respect it. showOfferTime runs after setButtonsEnabled, so
    // that an offer with time left ends up disabled even when the column is enabled.
    enabled_ = enabled;
    setButtonsEnabled(enabled);
    if (offer_) showOfferTime();
}

// ---------------------------------------------------------------- Badges

void MyTownRightMenu::setGuestBadge(bool shown) { callIf(guestBadge_, &Node::setVisible, shown); }

void MyTownRightMenu::setMsgCenterBadge(int count)
{
    if (!messageBadge_) return;
    // The label moves from 22 to 28 once the count passes the limit: 99 stays at 22, 100 moves. A
    // count of 0 or less hides the badge.
    bool many = count > kMostMessagesShown;
    messageBadge_->setVisible(count >= 1);
    messageCount_->setString(count >= 1 ? countUpTo(count, kMostMessagesShown) : "");
    messageCount_->setPositionX(many ? 28 : 22);
}

// ---------------------------------------------------------------- The free-seed offer

int MyTownRightMenu::showOfferTime()
{
    int left = dataManager()->getTapJoyTimeRemain();
    // Callers have to check offer_ first. With 30 seconds left the button is off and reads 30; at
    // 0 the text is empty and the button follows enabled_.
    offer_->setEnabled(enabled_ && left < 1);
    offerTime_->setString(left >= 1 ? std::to_string(left) : "");
    return left;
}

void MyTownRightMenu::tapJoyBtnRefresh()
{
    if (!offer_) return;
    TimerCall check{this, &MyTownRightMenu::tapJoyTimeLabelCheck};
    // The timer calls tapJoyTimeLabelCheck each second, which comes back here when the time is up.
    // Then the timer is taken off and the shop's button is refreshed too.
    if (showOfferTime() >= 1) return getMenu()->schedule(check, 1);
    getMenu()->unschedule(check);
    uiManager()->tapJoyShopBtnRefresh();
}

void MyTownRightMenu::tapJoyTimeLabelCheck()
{
    // In another town the tick does nothing, but the timer stays scheduled and carries on once the
    // player is home.
    if (!dataManager()->isMyTown()) return;
    int left = showOfferTime();
    if (left < 1) tapJoyBtnRefresh();
    uiManager()->tapJoyShopTimeLabel(left);
}

// ---------------------------------------------------------------- Taps

void MyTownRightMenu::onGuestBookSelected()
{
    uiManager()->setselectedProfileTabType(ProfileTab::kGuestBook);
    socialManager()->getMyProfile(false);
    if (dataManager()->getNewGuestBook()) userState()->requestChkGuestBook();
}

void MyTownRightMenu::onMsgCenterSelected() { userState()->requestGetMsgCenterData(0); }
void MyTownRightMenu::onAtOnceSelected() { uiManager()->openAtOnce(); }

void MyTownRightMenu::onTapJoy()
{
    // The shop has to be opened first, since the tab is selected on its view.
    uiManager()->openShop();
    callIf(uiManager()->getShopView(), &ShopView::selectTapjoyView);
}
