/*
 * Plays purchases in a simulated town by tapping cards and dialog buttons, while scripted platform
 * and server behaviour delays, loses or refuses replies. A test usually sets gold and cash with
 * begin, opens a tab, taps a card and confirms with ok. Time has to pass through step before
 * replies show their effect. The outcome is read from the purse, the requests sent and whether the
 * app still waits. Where a test restarts the town, it checks that the result was kept in the
 * account and not only in the running app.
 */
#include "Shopper.h"
#include "engine/core/Clock.h"

#include "data/codes/BoxCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Shop.h"

namespace {

// A reply with "retv" set to "false" and an error code, handed out once in place of the real
// answer to a purchase.
const char* const kRefusal = R"({"retv":"false","data":{"errcode":"ER001","message":"ER0101"}})";

TEST_F(Shopper, TheStarterPackIsSoldOnce)
{
    begin(0);
    openShop(kCash);
    // The card shows two figures for cash and two for gold. The purse below receives the larger of
    // each, 60 and 6,000.
    for (auto* amount : {"2.99", "30", "60", "+3,000", "+6,000"})
        EXPECT_TRUE(cardShows("Starter pack", amount));
    tapCard("Starter pack");
    ok();
    town->step(1);
    // The first round checks the running app and the second what it loads after a restart. The
    // pack must be gone from the cards both times.
    for (int run = 0; run < 2; ++run) {
        EXPECT_EQ(purse(), Purse(6000, 60, 0));
        EXPECT_TRUE(town->shows("6,000") && !waits());
        EXPECT_EQ(firstCard(), "Gardener's pack");
        town.restart();
        openShop(kCash);
    }
}

TEST_F(Shopper, TheShopStaysOpenWhenAReplyGetsLostWhileTheOffersOpen)
{
    begin(0);
    openShop(kCash);
    tap("Shop_btnPromo_D");
    // Set just before the tap, so that the lost reply belongs to what this button starts.
    town->phone().platform.script.repliesToLose = 1;
    tap("shop_btnPromo1_D");
    town->step(1);
    // Proves that a reply really got lost. Otherwise the test could pass without its trouble.
    EXPECT_EQ(town->phone().platform.script.repliesToLose, 0);
    EXPECT_TRUE(uiManager()->isOpen(Window::Shop) && !town->shows("notifNpc_btnOk_D"));
}

TEST_F(Shopper, AMembershipIsActiveRightAfterItsPurchase)
{
    begin(0);
    openShop(kCash);
    tapCard("Club member, 7 days");
    ok();
    town->step(1);
    // There is no restart before this, so the running app itself has to take over the membership.
    EXPECT_TRUE(dataManager()->unionMember());
}

// Whatever goes wrong, the player either pays once and gets the purchase, or pays nothing.
TEST_F(Shopper, APurchaseOnTheServerIsPaidAndDeliveredOrNeither)
{
    // kShort starts with one cash too little, kDoubleTap taps the card again after OK, kRefused
    // gets kRefusal, and kNoAnswer can't reach the server.
    enum Trouble { kNone, kShort, kDoubleTap, kRefused, kNoAnswer };
    const struct {
        // The buttons to tap, in this order, to reach the tab with the offer.
        Names way;
        const char *name, *act;
        // The price and also the cash at the start, so nothing is left after a purchase. It is 0
        // for the offer that is paid for through the platform.
        int cash;
        Purse after;
    } kOffers[] = {{{"gnv_gold_bg"}, "2,500 gold", "exchangeitems", 5, {2500, 0, 0}},
                   {{"gnv_cash_bg", "shop_cash_subMenu_02"}, "Farm stay ticket", "buycoupon", 3, {0, 0, 0}},
                   {{"gnv_cash_bg"}, "10 cash", "andBuyBegin", 0, {0, 10, 0}}};
    for (auto& offer : kOffers) {
        for (Trouble trouble : {kNone, kShort, kDoubleTap, kRefused, kNoAnswer}) {
            // Without a price in cash there is nothing to be short of, and begin would get -1.
            if (trouble == kShort && offer.cash == 0) continue;
            SCOPED_TRACE(formatText("%s, trouble %d", offer.name, int(trouble)));
            // The comparison counts as 1 when it is true: for the offer of 5 cash, kShort starts
            // with 4.
            begin(0, offer.cash - (trouble == kShort));
            Purse before = purse();
            for (auto& what : offer.way) tap(what);
            // The troubles are set up after the tabs are open, so that they hit the purchase and
            // not the way to it.
            if (trouble == kRefused) town->phone().server.replyOnce(offer.act, kRefusal);
            town->phone().server.unreachable = trouble == kNoAnswer;
            tapCard(offer.name);
            // The question comes even when the cash is short, so the shortage has to be noticed
            // after OK.
            ASSERT_TRUE(town->tap("notifSelect_btnOk_D"));
            if (trouble == kDoubleTap) town->tap(middleOf(town->find(offer.name)->getParent()), 380);
            town->step(2);
            bool bought = trouble == kNone || trouble == kDoubleTap;
            // The count is compared with a bool, so true means exactly one request, also after a
            // double tap. A refused request counts as sent, but one without a connection doesn't.
            EXPECT_EQ(sent(offer.act), bought || trouble == kRefused);
            EXPECT_EQ(purse(), bought ? offer.after : before);
            EXPECT_FALSE(waits());
            town.restart();
            // The same purse after the restart shows that the app and the account agree on the
            // outcome.
            EXPECT_EQ(purse(), bought ? offer.after : before);
        }
    }
}

// The purse is brought up to date by a later reply than the one for which the cards are made again.
TEST_F(Shopper, APurchaseDuringABreakLeavesNoOfferThatIsTooDear)
{
    const struct {
        Names way;
        const char *name, *act, *answer;
    } kOffers[] = {{{"gnv_gold_bg"}, "11,000 gold", "exchangeitems", "You don't have enough cash"},
                   {{"gnv_cash_bg", "shop_cash_subMenu_02"},
                    "Three farm stay tickets",
                    "buycoupon",
                    "It costs 4,000 gold"}};
    for (auto& offer : kOffers) {
        SCOPED_TRACE(offer.name);
        // Enough for one purchase but not for two: 5,000 gold less 4,000 leaves 1,000 for the
        // second ticket offer.
        begin(5000, 22);
        for (auto& what : offer.way) tap(what);
        // The delay keeps the reply under way while the app goes to the background and returns.
        town->phone().platform.script.replyDelay = 1;
        tapCard(offer.name);
        ok();
        town->background();
        town->foreground();
        town->step(5);
        EXPECT_EQ(sent(offer.act), 1);
        // The card must now give the answer for too little money. The last count covers only
        // requests since the previous one, so it has to be 0.
        tapCard(offer.name);
        EXPECT_TRUE(town->shows(offer.answer));
        ok();
        EXPECT_EQ(sent(offer.act), 0);
    }
}

TEST_F(Shopper, ADoubleTapOnACardDoesNotConfirmItsPurchase)
{
    begin(0);
    openShop(kCash);
    tapCard("10 cash");
    // The question is opened once only to learn where its OK button lies, and then cancelled.
    const Node* button = town->find("notifSelect_btnOk_D");
    ASSERT_TRUE(button);
    const Point at = toGL(button->convertToWorldSpace(fromMiddle(0, 0).on(button)));
    tap("notifSelect_btnCancle_D");
    town->step(1);
    // The first tap opens the question of the card at this point. The second follows 0.3 seconds
    // later, where OK has appeared by then.
    town->tap(at.x, at.y);
    town->step(0.3f);
    town->tap(at.x, at.y);
    town->step(2);
    // The question must still be open. Without this check, taps that hit no card would also lead
    // to zero requests.
    EXPECT_TRUE(town->shows("notifSelect_btnOk_D")) << "a card lies where its question's OK button appears";
    EXPECT_EQ(sent("andBuyBegin"), 0);
}

TEST_F(Shopper, NothingIsChargedWhenTheServerNamesNoProduct)
{
    begin(0);
    openShop(kCash);
    // The reply without a product comes first. The second round is the normal purchase, which
    // shows that the first one did no lasting harm.
    for (bool named : {false, true}) {
        if (!named) town->phone().server.replyOnce("andBuyBegin", R"({"retv":"true","data":{}})");
        // Takes out the commands recorded so far, so that the count below covers this purchase
        // only.
        town->commands();
        tapCard("10 cash");
        ok();
        town->step(1);
        EXPECT_EQ(testkit::countStarting(town->commands(), "inapp_purchase"), named);
        EXPECT_EQ(dataManager()->getUserCash(), named ? 10 : 0);
        EXPECT_FALSE(waits());
    }
}

TEST_F(Shopper, APaidPackArrivesAfterTheAppWasClosed)
{
    begin(0);
    town->phone().platform.script.purchase = PlatformScript::Purchase::Interrupted;
    openShop(kCash);
    tapCard("10 cash");
    ok();
    EXPECT_EQ(dataManager()->getUserCash(), 0);
    // The first restart delivers the pack. After the second the cash must still be 10, as a second
    // delivery would make it 20.
    for (int run = 0; run < 2; ++run) {
        town.restart();
        town->step(3);
        EXPECT_EQ(dataManager()->getUserCash(), 10);
        EXPECT_FALSE(waits());
    }
}

TEST_F(Shopper, ACashPackListsItsContents)
{
    begin(0);
    openShop(kCash);
    press("Gardener's pack", "ranbox_btnDetail");
    for (auto* part : {"This package contains:", "3,000 gold", "Topiary rabbit"})
        EXPECT_TRUE(town->shows(part)) << part;
    tap("C_btnClose_D");
    EXPECT_FALSE(town->shows("Topiary rabbit"));
    EXPECT_TRUE(uiManager()->getShopView());
}

TEST_F(Shopper, ACouponFromAPackIsInTheCouponBookAtOnce)
{
    begin(0);
    int before = coupons(kClubWeek);
    openShop(kCash);
    tapCard("Gardener's pack");
    ok();
    town->step(1);
    // Checked without a restart, so the coupon has to reach the book of the running app.
    EXPECT_EQ(coupons(kClubWeek), before + 1);
}

TEST_F(Shopper, ExperienceIsNotSoldAtTheLastLevel)
{
    begin(0, 5);
    // The level is written to the account, and the restart makes the app load it.
    town.set("lv", dataManager()->getMaxLevel()).restart();
    openShop(kCash);
    tap("shop_cash_subMenu_04");
    tapCard("XP coupon");
    EXPECT_TRUE(town->shows("Max level!"));
    ok();
    EXPECT_EQ(purse(), Purse(0, 5, 0));
}

TEST_F(Shopper, AnExchangeBeyondTheGoldLimitIsRefused)
{
    // One step too far: 999,997,500 + 2,500 = 1,000,000,000, which is 1 above the limit. The 5
    // cash pay the price, so the limit is the only reason to refuse.
    begin(999'997'500, 5);
    tap("gnv_gold_bg");
    tapCard("2,500 gold");
    EXPECT_TRUE(town->shows(localeText(Text::kGoldLimit, "999,999,999")));
    ok();
    EXPECT_EQ(sent("exchangeitems"), 0);
}

TEST_F(Shopper, VideosAndOffersGiveFreeCash)
{
    begin(0);
    // Counts the pages the platform is asked to show: three films and one page of offers make 4.
    // The fourth try for a film must open none.
    int pages = 0;
    town->phone().platform.showPage = [&](const std::string&) { ++pages; };
    openShop(kCrops);
    for (int film = 0; film < 3; ++film) {
        tap("Shop_btnPromo_D");
        EXPECT_TRUE(town->shows(localeText(Text::kCountOfTotal, film, 3)));
        tap("shop_btnPromo2_D");
        town->step(1);
        // The hint comes after the first film only and has to be closed before the next tap.
        EXPECT_EQ(town->shows(localeText(Text::kFreeCashHint)), film == 0) << "the hint of the day";
        if (film == 0) tap("notifNpc_btnOk_D");
        tap("Shop_btnPromo_D");
        EXPECT_TRUE(town->shows("shop_btnPromo2_Dis"));
        town.wait(500);
        // The label may lag behind the manager by one second, so the next higher number is
        // accepted too.
        EXPECT_TRUE(town->shows(std::to_string(dataManager()->getTapJoyTimeRemain())) ||
                    town->shows(std::to_string(dataManager()->getTapJoyTimeRemain() + 1)));
        // Together with the 500 before, this makes 600, after which the button must work again.
        town.wait(100);
        EXPECT_TRUE(town->shows("shop_btnPromo2_D"));
        town->tap(900, 630);
    }
    tap("Shop_btnPromo_D");
    tap("shop_btnPromo2_D");
    EXPECT_TRUE(town->shows(localeText(Text::kFreeCashUsedUp, 3)));
    ok();
    tap("Shop_btnPromo_D");
    tap("shop_btnPromo1_D");
    EXPECT_EQ(pages, 4);

    town.restart();
    tap("gnv_btnMessage_D");
    town->step(1);
    // The numbers are the balance after each letter and not its gift: 2 after the first, then 3,
    // so the second adds 1.
    for (auto [letter, cash] :
         {std::pair("Thanks for trying an offer!", 2), {"Thanks for watching the video!", 3}}) {
        ASSERT_TRUE(town->shows(letter));
        town->tap(820, 640 - town->find(letter)->convertToWorldSpace({0, 12}).y);  // the letter's button
        town->step(1);
        if (town->tap("getItem_btnOk_D")) town->step(1);
        EXPECT_EQ(dataManager()->getUserCash(), cash);
    }
}

TEST(NarrowWindow, TheLastTabsOfTheShopCanBeTapped)
{
    // A narrower window leaves less room for the tabs, so the last ones must still be within
    // reach.
    testkit::Town town({1024, 768});
    for (auto* button :
         {"gnv_btnShop_D", "gnv_btnShop_tip_btnShop_D", "Shop_Menu_Tab_08", "shop_cash_subMenu_05"})
        testkit::press(town.game(), button);
    EXPECT_TRUE(town->shows("shop_cash_subMenu_05_On"));
}

// Adds a way to a level-up sale that is already open in its window. Tests call it themselves,
// since one of them needs it for a single case only.
class Sale : public Shopper {
protected:
    // Harvests corn with one point missing to a level that brings a sale.
    void reachNextLevel()
    {
        // Level 9 with one point less than level 10 needs, so a single harvest is enough. The ripe
        // corn must be in the account before the restart loads it.
        town.set("lv", 9)
            .set("exp", dataManager()->requiredExpToCurrentLevel(10) - 1)
            .set("gold", 0)
            .set("cash", 0)
            .add(1, 18, 18)
            .restart();
        town.tap(town.objectAt(18, 18), 4);
        ASSERT_TRUE(uiManager()->getLvUpView());
        // The window for the new level has to be closed before the sale shows up.
        town->back();
        town->step(2);
        ASSERT_TRUE(town->shows("notifSale_item_bg"));
    }
};

TEST_F(Sale, TheLevelUpSaleReturnsUntilItIsBought)
{
    reachNextLevel();
    // The sale lasts an hour, and the steps so far have already used up a little of it.
    EXPECT_TRUE(town->shows(localeText(Text::kMinutes, 59)));
    tap("notifSale_btnClose_D");
    town.restart();
    int cash = dataManager()->getUserCash();
    // Cancelled comes first: the sale has to survive it, or its label couldn't be tapped in the
    // second round.
    for (auto purchase : {PlatformScript::Purchase::Cancelled, PlatformScript::Purchase::Bought}) {
        town->phone().platform.script.purchase = purchase;
        tap("gnv_lable_seedEvent");
        town->step(1);
        tap("notifSale_btnBuy_D");
        EXPECT_TRUE(town->shows(localeText(Text::kBuyItem, "Level-up pack")));
        ok();
        town->step(1);
        EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kTown);
        EXPECT_FALSE(waits());
    }
    // The 50 cash must arrive once, and neither they nor the sale may come back with a restart.
    for (int run = 0; run < 2; ++run) {
        EXPECT_EQ(dataManager()->getUserCash(), cash + 50);
        EXPECT_FALSE(town->shows("gnv_lable_seedEvent"));
        town.restart();
    }
}

TEST_F(Sale, SecondTapsWhileTheStoreIsSlowBuyNothing)
{
    auto visitMarta = [this] {
        tap("gnv_btnFriend2_D");
        town->step(1);
        town->tap(640, 530);
        town->step(3);
        tap("gnvFriend_btnGift_D");
    };
    const struct {
        std::function<void()> open;
        const char* offer;
        // What the player's own cash grows by. It is 0 for the gift, which goes to the friend.
        int cash;
    } cases[] = {{[this] { openShop(kCash); }, "10 cash", 10},
                 {[this] { openClub(VipTab::kCash); }, "30 more club days", 80},
                 {visitMarta, "10 cash for a friend", 0},
                 {[this] { reachNextLevel(); }, "notifSale_btnBuy_D", 50}};
    // Gives the middle of a node as a point to tap, or a default point if the node isn't there.
    auto middle = [this](const char* what) {
        const Node* node = town->find(what);
        return node ? toGL(node->convertToWorldSpace(fromMiddle(0, 0).on(node))) : Point();
    };
    for (auto& it : cases) {
        SCOPED_TRACE(it.offer);
        town.set("grade_end", Clock::now().seconds + 3000);
        begin(0);
        it.open();
        if (card(it.offer)) town->step(1);
        town->phone().platform.script.replyDelay = 4;
        const int cash = dataManager()->getUserCash();
        const Point offer = middle(it.offer);
        town->tap(offer.x, offer.y);
        town->step(0.6f);
        // Both points are kept, because the loop goes on tapping them whether or not the card and
        // the button are still there.
        const Point yes = middle("notifSelect_btnOk_D");
        town->commands(), town->requests();
        town->tap(yes.x, yes.y);
        int seconds = 0;
        // A round takes two steps of 0.5 seconds, so the counter measures seconds of town time.
        // The 60 ends the loop if the wait never does.
        for (; waits() && seconds < 60; ++seconds) {
            town->tap(offer.x, offer.y);
            town->step(0.5f);
            town->tap(yes.x, yes.y);
            town->step(0.5f);
        }
        // Three replies with a delay of 4 make 12 seconds. A shorter wait would mean that the taps
        // didn't meet a slow store.
        EXPECT_GE(seconds, 12) << "three replies";
        EXPECT_EQ(sent("andBuyBegin"), 1);
        EXPECT_EQ(testkit::countStarting(town->commands(), "inapp_purchase"), 1);
        EXPECT_EQ(dataManager()->getUserCash(), cash + it.cash);
    }
}

TEST_F(Sale, TheLevelUpSaleCanExpireWhileItIsShown)
{
    reachNextLevel();
    // A full hour, so the sale runs out while its window is still open.
    town.wait(3600);
    EXPECT_FALSE(town->shows("questDetail_limit_bg"));
    town->back();
    EXPECT_TRUE(town->shows(localeText(Text::kCloseOffer, "Level-up pack")));
    ok();
    EXPECT_TRUE(uiManager()->isTownTouchable());
    EXPECT_FALSE(town->shows("gnv_lable_seedEvent"));
}

TEST_F(Sale, TheLevelUpSaleIsOverAfterADay)
{
    reachNextLevel();
    town->background();
    town->setClock(Clock::now().seconds + 86400);
    town->foreground();
    town->step(3);
    // The window may be gone after the change of day or still be there. If it is there, buying
    // must lead to the message that the offer is closed.
    if (town->tap("notifSale_btnBuy_D")) {
        town->step(1);
        EXPECT_TRUE(town->shows(localeText(Text::kCloseOffer, "Level-up pack")));
        ok();
        town->step(3);  // the town of the new day loads
    }
    EXPECT_FALSE(town->tap("gnv_lable_seedEvent"));
    EXPECT_TRUE(uiManager()->isTownTouchable());
    // The app has to notice the end by itself and not send requests that the server refuses.
    EXPECT_EQ(town->phone().server.takeRefusals(), std::vector<std::string>());
}

}  // namespace
