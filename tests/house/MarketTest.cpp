/*
 * Follows goods through the market: the player's own stall, the neighbours' offers, PINs on locked
 * listings, paid slots and timed search tickets. The fixture fixes the clock and the player's
 * means, and its helpers work windows that must already be open, usually through openGoods or
 * openMarket. Money and bought goods arrive by letter, so several tests let time pass, restart and
 * take the letter. Lost, late and malformed replies are set up before the step that asks for them.
 */
#include "data/records/shop/MarketItemdata.h"
#include "house/Home.h"
#include "house/market/ListingPrice.h"
#include "house/market/NumberPad.h"
#include "house/market/SearchTicket.h"
#include "ui/parts/Purchase.h"

namespace {

class Market : public Home {
protected:
    // Rounds the clock down to ten minutes and adds 610 seconds, which lands ten seconds after the
    // next full ten minutes: 1,234 becomes 1,200 + 610 = 1,810. Tests that let 600 seconds pass
    // rely on this. Level 15 is the lowest that may enter the market.
    Market()
    {
        town->setClock(Clock::now().seconds / 600 * 600 +
                       610);  // the neighbours have just refilled their stalls
        town.set("lv", 15).set("gold", 100'000).set("cash", 20).put("inven", kCorn, 32).restart();
    }
    void openListingPanel(int goods)
    {
        pressGoods(goods);
        press("sell_Menu_Tab_02");
    }
    void openMarket()
    {
        openGoods();
        press("inven_Menu_Tab_03");
    }
    void list(int goods)
    {
        openListingPanel(goods);
        press("sell_selfMarket_btnAdd_D");
    }
    // Digits are tapped one by one, so "42" presses the keys 04 and 02. The keypad must be open,
    // and the entry counts only after the confirm key.
    void typePin(const std::string& digits)
    {
        for (char digit : digits) ASSERT_TRUE(town->tap(formatText("inputPassword_btn0%c_D", digit)));
        press("inputPassword_btnConfirm_D");
    }
    void pressRatio(const std::string& button)
    {
        // The two buttons lie on either side of the slider; anything but "+" presses the left one.
        pressBeside("storageSell_sliderOff", {button == "+" ? 184.f : -184.f, 92});
    }
    void search(int goods)
    {
        pressGoods(goods);
        confirm();
    }
    void takeLetter(const std::string& text)
    {
        pressInTown("gnv_btnMessage_D");
        ASSERT_TRUE(town->shows(text));
        // Letters share the name of their take button. The button's column is combined with the
        // height of this letter's row to hit the right one.
        Point row = pixelOf(text);
        town->tap(pixelOf("msgCenter_btnTake_D").x, row.y);
        town->step(2);
    }
    void visitToms()
    {
        openFriends();
        pressFriend("Tom");
        town->step(4);
        pressInTown("gnvFriend_btnSelfMarket_D");
    }
};

TEST(ListingPrices, ListingPricesFollowTheShopsPrice)
{
    // The unit price is the shop's price times the ratio in percent, with the fraction dropped: 7
    // at 307 gives 21.49, so 21, and at 315 it gives 22.05, so 22. The profit is the total less
    // the fee, here 11 * 22 - 83 = 159. The deposit isn't part of it.
    const struct {
        int shop, ratio, count;
        int64_t unit, fee, deposit, profit;
    } cases[] = {{7, 300, 10, 21, 70, 11, 140},
                 {7, 307, 10, 21, 70, 11, 140},
                 {7, 315, 11, 22, 83, 12, 159},
                 {20, 500, 30, 100, 1200, 90, 1800}};
    for (auto& one : cases) {
        ListingPrice price(one.shop, one.ratio, one.count);
        EXPECT_EQ(std::tuple(price.unit, price.fee, price.deposit, price.profit()),
                  std::tuple(one.unit, one.fee, one.deposit, one.profit));
    }
}

TEST_F(Market, ASoldListingIsPaidByMail)
{
    openGoods();
    openListingPanel(kCorn);
    pressRatio("-");
    EXPECT_EQ(valueOf("Unit price"), "18");
    pressRatio("+");
    EXPECT_EQ(valueOf("Unit price"), "19");
    EXPECT_EQ(valueOf("Fee"), "65");
    EXPECT_EQ(valueOf("Deposit"), "9");
    EXPECT_EQ(valueOf("You get"), "125");
    press("sell_selfMarket_btnAdd_D");
    // Corn costs 6 in the shop. 317 percent is 19.02 and the lowest whole ratio that gives 19, as
    // 316 percent is 18.96.
    EXPECT_EQ(sent("setmarket").at(0)->text("ratio"), "317");
    EXPECT_TRUE(town->shows("x22"));
    // Listing costs only the deposit. The fee is taken from what the buyer pays.
    EXPECT_EQ(gold(), 100'000 - 9);
    close();

    openGoods();
    press("inven_Menu_Tab_02");
    const int unread = dataManager()->getNewMsgCenter();
    town.wait(4 * 3600);
    // Time on the town's clock isn't enough: the open stall has to run for a minute before it asks
    // about sales again.
    town->step(61);
    EXPECT_EQ(valueOf("Slots"), "0/3") << "while the stall is open";
    close();
    EXPECT_EQ(dataManager()->getNewMsgCenter(), unread + 1);
    takeLetter("Corn x10");
    town.restart();
    // The letter returns the deposit of 9 along with the 125 earned, so the gold ends 125 above
    // where it began.
    EXPECT_EQ(gold(), 100'000 + 125);
    openGoods();
    press("inven_Menu_Tab_02");
    EXPECT_EQ(valueOf("Slots"), "0/3");
}

TEST_F(Market, WhileTheOpenStallLooksForSalesItKeepsItsGoods)
{
    openGoods();
    list(kCorn);
    press("inven_Menu_Tab_02");
    auto& script = town->phone().platform.script;
    script.repliesToLose = 1;
    town->step(61);
    // Proves that the stall did ask and lost its reply. Otherwise the unchanged slot would show
    // nothing.
    EXPECT_EQ(script.repliesToLose, 0);
    EXPECT_EQ(valueOf("Slots"), "1/3") << "after a lost reply";

    script.replyDelay = 5;
    town->step(60);
    // Leaves the stall and returns while the reply is still on its way. The page must be filled
    // from what is already known.
    press("inven_Menu_Tab_01");
    press("inven_Menu_Tab_02");
    EXPECT_EQ(valueOf("Slots"), "1/3") << "before a late reply";
}

TEST_F(Market, ListingsFillTheChosenSlotOrTheFirstFreeOne)
{
    // With 52 corn there is enough for a fourth listing of ten, so the last attempt fails for want
    // of a slot and not of goods.
    town.put("inven", kCorn, 20).restart();
    openGoods();
    press("inven_Menu_Tab_02");
    pressBeside("selfMarket_item_add", {-168, 80});
    pressGoods(kCorn);
    press("sell_selfMarket_btnAdd_D");  // for a chosen slot, the goods' window opens on the stall's page
    for (int i = 0; i < 2; ++i) list(kCorn);
    std::string slots;
    for (auto& request : sent("setmarket")) slots += request->text("panel");
    // The chosen second slot is filled first; the other two listings then take the first free
    // slots, 1 and 3.
    EXPECT_EQ(slots, "213");
    list(kCorn);
    EXPECT_TRUE(town->shows("Your stall is full, or you've reached today's limit."));
}

TEST_F(Market, AnImpossibleNumberOfSlotsOpensAnOrdinaryStall)
{
    town.set("market", 999'999'999).restart();
    openGoods();
    press("inven_Menu_Tab_02");
    EXPECT_TRUE(town->shows("0/8"));
}

TEST_F(Market, TheGreyListButtonSaysWhyNothingCanBeListed)
{
    // Both fall just short: nine carrots where a listing starts with ten, and 8 gold where the
    // deposit for corn is 9.
    town.put("inven", kCarrot, 9).set("gold", 8).restart();
    openGoods();
    for (auto [goods, reason] : {std::pair(kCarrot, "4163"), std::pair(kCorn, "4164")}) {
        list(goods);
        EXPECT_TRUE(town->shows(localeText(reason))) << reason;
        confirm();
        close();
    }
    EXPECT_TRUE(sent("setmarket").empty());
}

TEST_F(Market, ALockedListingShowsItsPinAndCanBeTakenBack)
{
    openGoods();
    openListingPanel(kCorn);
    press("selfMarket_sidePass_btnSet_D");
    // Deleting from an empty entry does nothing, and a fifth digit is ignored. The keys leave
    // 0049, the last one removes the 9, and the 2 typed next makes 0042.
    for (const char* key : {"Back", "00", "00", "04", "09", "07", "Back"})
        town->tap(formatText("inputPassword_btn%s_D", key));
    typePin("2");
    EXPECT_TRUE(town->shows("0042"));
    press("sell_selfMarket_btnAdd_D");
    // The PIN travels as a scrambled number, so 0042 is sent as 42 and its leading zeros have to
    // be put back for display.
    EXPECT_EQ(sent("setmarket").at(0)->integer("pass"), getScramblePass(42));

    town.wait(3000);  // neighbours need hours to find out the PIN
    town.restart();
    openGoods();
    press("inven_Menu_Tab_02");
    EXPECT_TRUE(town->shows("shop_lock_icon"));
    pressGoods(kCorn);
    EXPECT_TRUE(town->shows("0042"));
    // Ten corn at 18 instead of 6 are 120 above the shop's price.
    EXPECT_EQ(valueOf("Above shop price"), "120");
    press("selfMarket_detail_btnCancel_D");
    confirm();
    EXPECT_EQ(valueOf("Slots"), "0/3");
    EXPECT_EQ(held(kCorn), 32);
    town.restart();
    EXPECT_EQ(held(kCorn), 32);
}

TEST_F(Market, AClosedListingPanelForgetsItsPin)
{
    openGoods();
    openListingPanel(kCorn);
    press("selfMarket_sidePass_btnSet_D");
    typePin("1234");
    // Leaves the panel without listing anything. A PIN that survived this would lock the next
    // listing unasked.
    town->back();
    town->step(kSettles);
    list(kCorn);
    EXPECT_EQ(sent("setmarket").at(0)->text("secret"), "N");
}

TEST_F(Market, ALateReplyAboutAListingOpensNothing)
{
    openMarket();
    // Presses a listing and goes back without letting any time pass, so the reply finds the market
    // closed.
    town->down(0, 120, 560);
    town->up(0, 120, 560);
    town->back();
    town->step(kSettles);
    // Makes sure that the press did reach a listing, since the checks below would also hold if
    // nothing had been asked.
    ASSERT_TRUE(town.asked("getmarketseller"));
    EXPECT_FALSE(town->shows("selfMarket_detail_bg"));
    EXPECT_EQ(uiManager()->getViewMode(), ViewMode::kNone);
}

TEST_F(Market, AFourthStallSlotCostsCashOrLeadsToTheShop)
{
    openGoods();
    press("inven_Menu_Tab_02");
    // The price in the question is part of the check: the fourth slot costs 5 cash and the next
    // one 10. The wait gives the purchase time to finish.
    auto buySlotFor = [&](int price) {
        press("selfMarket_item_btnBuy_seed_D");
        EXPECT_TRUE(town->shows(cashQuestion(price)));
        confirm();
        town->step(2);
    };
    buySlotFor(5);
    EXPECT_EQ(valueOf("Slots"), "0/4");
    town.restart();
    EXPECT_EQ(cash(), 15);

    town.set("cash", 0).restart();
    openGoods();
    press("inven_Menu_Tab_02");
    EXPECT_EQ(all("selfMarket_item_add").size(), 4u);
    buySlotFor(10);
    // Without the cash, the purchase ends in a notice that leads to the shop.
    press("notifNpc_btnOk_D");
    EXPECT_EQ(uiManager()->getViewMode(), ViewMode::kShop);
}

TEST_F(Market, AStallSlotIsBoughtEvenIfTheMarketIsClosedAtOnce)
{
    openGoods();
    press("inven_Menu_Tab_02");
    press("selfMarket_item_btnBuy_seed_D");
    confirm();
    // Closed before the reply has come, so the purchase has to finish without the window it was
    // started from.
    close();
    town->step(2);
    EXPECT_FALSE(uiManager()->getInventoroyView());
    EXPECT_EQ(cash(), 15);
    openGoods();
    press("inven_Menu_Tab_02");
    EXPECT_EQ(valueOf("Slots"), "0/4");
}

TEST_F(Market, ANeighboursLockedListingNeedsThePinFromTheirMail)
{
    visitToms();
    std::string letter = town.account().list("messages")->at<Dictionary>(0)->text("title");
    // The letter ends in the four digits and one more character, so the PIN starts five from the
    // end.
    std::string pin = letter.substr(letter.size() - 5, 4);
    auto* listing = dataManager()->getRegiMarketDataList()->at(0);
    int goods = as<MarketItemdata>(listing)->getObjSeq(), before = held(goods);

    press("shop_lock_icon");
    press("selfMarket_detail_btnBuyPass_D");
    typePin("1111");
    EXPECT_TRUE(town->shows("Wrong PIN."));
    confirm();
    typePin(pin);
    press("selfMarket_detail_btnBuy_D");
    EXPECT_TRUE(town->shows("It's yours!"));
    confirm();
    EXPECT_FALSE(town->shows("shop_lock_icon"));
    EXPECT_LT(gold(), 100'000);
    EXPECT_EQ(gold(), town.account().has("G"));

    town.restart();
    // The letter with the PIN can't be used up while it may still be needed. The goods come in a
    // letter of their own, and only taking that one adds the ten pieces.
    takeLetter(letter);
    EXPECT_TRUE(town->shows(letter + " I'll keep this letter for you."));
    press("notifNpc_btnOk_D");
    takeLetter(dataManager()->getLocaleItemName(goods) + " x10");
    EXPECT_EQ(held(goods), before + 10);
}

TEST_F(Market, BuyingASoldListingShowsThatItIsGone)
{
    openMarket();
    press("selfMarket_item_bg");
    // The offer stays open on the screen while the neighbours' stalls change, so the purchase
    // concerns something already sold and costs nothing.
    town.wait(600);
    press("selfMarket_detail_btnBuy_D");
    confirm();
    EXPECT_EQ(gold(), 100'000);
    press("Sold");
    press("selfMarket_detail_btnBuy_D");
    EXPECT_TRUE(town->shows("Too late!"));
    confirm();
    close();

    press("slefMarketList_btnRefresh_D");
    EXPECT_FALSE(town->shows("Sold"));
}

TEST_F(Market, ASearchTicketLastsThreeMinutes)
{
    openMarket();
    press("slefMarketList_btnSchOk_D");
    EXPECT_TRUE(town->shows("You have 3 min to search."));
    search(kCorn);
    EXPECT_TRUE(town->shows("Offers for Corn"));
    press("selfMarket_item_bg");
    press("selfMarket_detail_btnBuy_D");
    // The place tells where the listing was found, here among the search results.
    EXPECT_EQ(sent("buymarket").at(0)->text("place"), "3");
    confirm();
    EXPECT_TRUE(town->shows("Sold"));
    EXPECT_EQ(uiManager()->getViewMode(), ViewMode::kMarketSearch);
    close();

    town.wait(120);
    press("slefMarketList_sch_SubMenu_03");
    search(kApple);
    EXPECT_TRUE(town->shows("Offers for Apple"));
    close();
    // With the two minutes before, this makes 180 seconds, and the time taken by the presses in
    // between carries it past the end.
    town.wait(60);
    search(kApple);  // the game says that the search ticket has expired
    EXPECT_TRUE(town->shows("slefMarketList_btnSchNo_D"));

    town.restart();
    openMarket();
    press("slefMarketList_btnSchNo_D");
    press("slefMarketList_tipBtnFin_D");
    confirm();
    // Ending the wait early costs 2 of the 20 cash, and a new ticket can be started at once.
    EXPECT_EQ(cash(), 18);
    press("slefMarketList_btnSchOk_D");
    search(kCorn);
    EXPECT_TRUE(town->shows("Offers for Corn"));
}

TEST_F(Market, AWaitThatEndsWhileItsQuestionIsOpenCostsNoCash)
{
    openMarket();
    press("slefMarketList_btnSchOk_D");
    search(kCorn);
    close();
    close();
    // After four minutes the ticket is over and the wait for the next has begun. The further hour
    // passes while the question about paying is open, so there is nothing left to pay for when it
    // is confirmed.
    town.wait(240);
    press("slefMarketList_btnSchNo_D");
    press("slefMarketList_tipBtnFin_D");
    town.wait(3600);
    confirm();
    EXPECT_TRUE(sent("buymarketsearchticket").empty());
    EXPECT_EQ(cash(), 20);
    press("slefMarketList_btnSchOk_D");
    search(kCorn);
    EXPECT_TRUE(town->shows("Offers for Corn"));
}

TEST_F(Market, ASearchConfirmedAfterTheTicketHasExpiredIsNotSent)
{
    openMarket();
    press("slefMarketList_btnSchOk_D");
    search(kCorn);
    close();
    EXPECT_EQ(sent("getmarketsearch").size(), 1);
    pressGoods(kCorn);
    // The question was opened while the ticket still ran. The time has to be checked again on
    // confirming and not only when the goods are pressed.
    town.wait(200);
    confirm();
    EXPECT_TRUE(sent("getmarketsearch").empty());
    confirm();  // the game says that the search ticket has expired
    EXPECT_TRUE(town->shows("slefMarketList_btnSchNo_D"));
}

TEST_F(Market, ASearchTicketExpiresOnTheExactSecond)
{
    using enum SearchTicket::State;
    // A ticket runs for 180 seconds, the last one included, and then an hour has to pass. After
    // 181 seconds 3,780 - 181 = 3,599 are left; at 3,780 none are, and one second later a new
    // ticket may be used.
    for (auto [elapsed, state, left] : {std::tuple(0, Running, 180),
                                        {180, Running, 0},
                                        {181, Over, 3599},
                                        {3780, Over, 0},
                                        {3781, Unused, 0}}) {
        // The stored time lies an hour after the start of the search, so the hour is added to the
        // start worked out from the elapsed seconds.
        dataManager()->setMarketLastSearchTime(dataManager()->getServerTimeByMSec() / 1000 - elapsed + 3600);
        EXPECT_EQ(SearchTicket::now().state, state) << elapsed;
        EXPECT_EQ(SearchTicket::now().secondsLeft, left) << elapsed;
    }
}

TEST_F(Market, AListingRequestWithoutAReplyCostsNothing)
{
    openGoods();
    town->phone().server.unreachable = true;
    list(kCorn);
    // The server has to answer again before the player can log in. The goods and gold are then
    // loaded afresh, and the same listing succeeds.
    town->phone().server.unreachable = false;
    dismissAndLogInAgain();
    EXPECT_EQ(held(kCorn), 32);
    EXPECT_EQ(gold(), 100'000);
    openGoods();
    list(kCorn);
    EXPECT_EQ(held(kCorn), 22);
}

TEST_F(Market, TheMarketOpensAtLevelFifteen)
{
    town.set("lv", 14).restart();
    openGoods();
    press("inven_Menu_Tab_03");
    EXPECT_TRUE(town->shows("The market opens at level 15."));
    confirm();
    // The refused page isn't opened, and the goods stay selected.
    EXPECT_TRUE(town->shows("inven_Menu_Tab_01_On"));
}

TEST_F(Market, MalformedListingsCanBeShownAndTapped)
{
    // The first listing lacks everything but its slot, the second has unknown goods and a count of
    // zero, and the third is a text instead of a record. The two records still get a card in the
    // market, the text none.
    auto broken = listOf({record({{"panel", 1}}),
                          record({{"panel", 2}, {"objSeq", 999'999}, {"price", 50}, {"qty", 0}}), "text"});
    replyOnce("getmarket", record({{"market", broken}}));
    replyOnce("getmarketplace", record({{"market", broken}}));
    openGoods();
    press("inven_Menu_Tab_02");
    press("selfMarket_item_bg");
    EXPECT_EQ(valueOf("Unit price"), "50");
    close();
    press("inven_Menu_Tab_03");
    EXPECT_EQ(all("selfMarket_item_bg").size(), 2u);
}

TEST_F(Market, AnInvitedMessengerFriendBuysALockedListing)
{
    openInvites();
    press("invite_tabKakao_Off");
    press("StartHold_btnKakao_D");
    town->step(6);
    town.restart();
    openGoods();
    openListingPanel(kCorn);
    press("selfMarket_sidePass_btnSet_D");
    typePin("1234");
    press("sell_selfMarket_btnAdd_D");
    press("inven_Menu_Tab_02");
    press("selfMarket_item_btnShare_D");
    press("kakaoMsg_btnSend_D");
    confirm();
    EXPECT_EQ(all("invite_item_invite").size(), 1u);
    close();
    // Opened a second time to see that the friend who was asked is still marked, and not only in
    // the list that sent the message.
    press("selfMarket_item_btnShare_D");
    EXPECT_EQ(all("invite_item_invite").size(), 1u);

    town.wait(4 * 3600);
    town.restart();
    takeLetter("Corn x10");
}

TEST_F(Market, TheKeypadStoresAPinOnlyAfterConfirmation)
{
    // The keypad is opened on its own, without a listing, and its answer is given by calling it
    // directly. Four digits alone store nothing, cancelling leaves the PIN empty, and only the
    // confirmation keeps 7777 and closes the pad.
    uiManager()->openPasswordPad(nullptr);
    town->step(kSettles);
    for (int i = 0; i < 4; ++i) press("inputPassword_btn07_D");
    auto* pad = testkit::findNode<NumberPad>();
    ASSERT_TRUE(pad);
    pad->callbackTHAlertView(0, AlertButton::kCancel);
    EXPECT_EQ(dataManager()->getPassword(), "");
    pad->callbackTHAlertView(0, AlertButton::kOk);
    EXPECT_EQ(dataManager()->getPassword(), "7777");
    town->step(kSettles);
    EXPECT_FALSE(town->shows("inputPassword_bg"));
}

}  // namespace
