/*
 * Buys boxes and packages in the running game and compares what the player owns before and after.
 * A test gives the player money with begin(), in the order gold, cash, hearts that Purse uses as
 * well, fixes the draw with setRandom() before the purchase is sent, presses a card's button and
 * confirms the rewards with collect(). expectTheSameAfterARestart() then compares the game's
 * amounts with those that the server gives back, which reveals rewards or payments that only the
 * game knew of.
 */
#include "Shopper.h"
#include "data/codes/BoxCodes.h"
#include "data/codes/texts/Shop.h"
#include "data/codes/texts/Town.h"
#include "engine/core/Clock.h"
#include "restaurant/model/CookManager.h"
#include "shop/boxes/RandomBoxView.h"

namespace {

class Boxes : public Shopper {
protected:
    // Waits until the box bursts and confirms each reward. Returns the number of rewards.
    int collect()
    {
        // The box needs a few seconds to open before a reward can be confirmed. The limit of nine
        // ends the loop even if the button stays. If nothing was bought there is no button, and
        // the result is 0.
        town->step(4);
        int rewards = 0;
        for (; rewards < 9 && town->tap("getItem_btnOk_D"); ++rewards) town->step(1);
        EXPECT_FALSE(uiManager()->getRandomBoxOpeningView());
        return rewards;
    }
    void offer(const std::string& boxes)
    {
        // Only the next list is replaced, so this has to come before openBoxes(). After that the
        // server answers with its own list again.
        town->phone().server.replyOnce("getrandomboxlist2",
                                       R"({"retv":"true","data":{"rndShopList":[)" + boxes + "]}}");
    }
    // Everything that the boxes and packages of these tests can change
    static std::vector<int> belongings()
    {
        // The gold has to stay first, because ABoxIsPaidAndDeliveredOrNeither reads it as
        // before[0].
        auto [gold, cash, hearts] = purse();
        std::vector<int> amounts{gold, cash, hearts};
        // A reward whose id isn't in these two lists goes unnoticed in the comparisons, so a new
        // one has to be added here.
        for (int id : {610, 318, 611, 613, 614, 602, 954, 955, 951, 956, 2406}) amounts.push_back(stored(id));
        for (int id : {2103, 2105, 2106, 2108, 2109, 2301}) {
            // Goods that the player doesn't have may have no entry at all; they count as 0.
            auto* goods = dataManager()->getInvenData(id);
            amounts.push_back(goods ? goods->getAmount() : 0);
        }
        return amounts;
    }
    void expectTheSameAfterARestart()
    {
        auto before = belongings();
        town.restart();
        EXPECT_EQ(belongings(), before);
    }
};

TEST_F(Boxes, ADiscountReturnsAfterItsCountdown)
{
    begin(750);
    openBoxes();
    EXPECT_TRUE(cardShows("Garden box", localeText(Text::kSpecialPrice)) && cardShows("Garden box", "250"));
    // A draw of 0 picks the flower pot. The box costs its special price of 250, which leaves 500
    // of the 750 gold.
    town->setRandom({0});
    press("Garden box", "ranbox_btnBuy");
    EXPECT_EQ(purse(), Purse(500, 0, 0));
    town->step(3.5f);
    EXPECT_TRUE(town->shows("Flower pot") && town->shows("610.png"));
    EXPECT_EQ(collect(), 1);
    EXPECT_EQ(stored(610), 6);
    EXPECT_TRUE(cardShows("Garden box", localeText(Text::kNextOfferIn)) && cardShows("Garden box", "500"));

    expectTheSameAfterARestart();
    openBoxes();
    // The countdown goes on through the restart: shortly after the purchase, 23 hours and
    // fifty-odd minutes are left of the day.
    EXPECT_TRUE(std::ranges::any_of(partsOf(card("Garden box")),
                                    [](auto& part) { return part.starts_with("23:5"); }));
    town.wait(86400);
    EXPECT_TRUE(cardShows("Garden box", localeText(Text::kSpecialPrice)) && cardShows("Garden box", "250"));
}

TEST_F(Boxes, FiveBoxesBoughtAtOnceGiveFiveRewards)
{
    begin(0, 0, 75);
    openBoxes();
    tap("ranbox_SubMenu_03");
    press("Harvest box", "ranbox_btnBuyMulti");
    tap("storageSell_btnMinus_D");
    // At 15 hearts each, 30 is the price of two boxes. The four taps on plus would make six, but
    // the number stops at five, for which the 75 hearts are just enough.
    EXPECT_TRUE(town->shows("30"));
    for (int i = 0; i < 4; ++i) tap("storageSell_btnPlus_D");
    town->setRandom({0, 1, 2, 3, 4});
    tap("randombox_multi_btnBuy_D");
    EXPECT_EQ(collect(), 5);
    EXPECT_EQ(purse(), Purse(0, 0, 0));
    // After the opening the page has to show the same kind of sale as before, not the first one.
    EXPECT_TRUE(town->shows("ranbox_SubMenu_03_On"));

    press("Harvest box", "ranbox_btnBuyMulti");
    // The first back key closes only the window for several boxes, the second one the shop.
    town->back();
    EXPECT_FALSE(town->shows("randombox_multi_bg"));
    EXPECT_TRUE(uiManager()->getRandomBoxView());
    town->back();
    EXPECT_TRUE(uiManager()->isTownTouchable());
    expectTheSameAfterARestart();
}

TEST_F(Boxes, ACouponFromABoxIsAddedToTheBookOnce)
{
    begin(0, 3);
    // The book may already hold coupons, so only the difference counts. The restart at the end
    // would reveal a coupon that was added twice or only in the game.
    int before = coupons(kClubWeek);
    openBoxes();
    tap("ranbox_SubMenu_03");
    press("Playground box", "ranbox_btnBuy");
    town->setRandom({5});
    ok();
    EXPECT_EQ(collect(), 1);
    EXPECT_EQ(coupons(kClubWeek), before + 1);
    town.restart();
    EXPECT_EQ(coupons(kClubWeek), before + 1);
}

TEST_F(Boxes, AVillagerFromABoxArrivesOnceEvenIfTheAppClosesDuringTheOpening)
{
    const std::string kRufus = "700011";
    for (bool appEnds : {false, true}) {
        // Rufus can arrive only once, so the second round needs an account without him.
        town.account().root()->remove("villagerInfo");
        begin(0, 6);
        openBoxes();
        tap("ranbox_SubMenu_03");
        press("Playground box", "ranbox_btnBuyMulti");
        tap("randombox_multi_btnBuy_D");
        int swings = stored(633);
        // The same number serves both draws: 6 % 7 = 6 gives Rufus, who is then no longer among
        // the rewards, and 6 % 6 = 0 gives the swing.
        town->setRandom({6});  // draws the last of seven rewards, then the first of six
        ok();
        // The rewards belong to the account from the purchase on and not from their confirmation.
        // So the restart, which skips collect(), must lead to the same result.
        if (appEnds)
            town.restart();
        else
            EXPECT_EQ(collect(), 2);
        EXPECT_TRUE(cookManager()->hasVillager(kRufus));
        EXPECT_EQ(stored(633), swings + 1);
        town.restart();
        openBoxes();
        tap("ranbox_SubMenu_03");
        // A villager who lives in the town is no longer offered, while the swing stays in the
        // list.
        press("Playground box", "ranbox_btnDetail");
        EXPECT_TRUE(card("Swing"));
        EXPECT_FALSE(card("Rufus"));
    }
}

TEST_F(Boxes, TwoFingersOnTwoBoxesBuyOnlyOne)
{
    begin(250);
    offer(R"({"gid":"1","name":"Left","type":"G","dctype":"G","dcprice":"250"},
             {"gid":"5","name":"Right","type":"G","dctype":"G"})");
    openBoxes();
    Point left = buttonOf("Left", "ranbox_btnBuy");
    // Neighbouring cards lie one scroll width apart, so this is the same button on the next card.
    Point right = left + Point{list()->getScrollWidth(), 0};
    // Both fingers are down before a frame passes, so neither purchase has begun when the second
    // button is touched.
    town->down(0, left.x, left.y);
    town->down(1, right.x, right.y);
    town->step();
    town->up(0, left.x, left.y);
    town->up(1, right.x, right.y);
    EXPECT_EQ(collect(), 1);
    EXPECT_EQ(sent("buyrandombox2"), 1);
    expectTheSameAfterARestart();
}

TEST_F(Boxes, TheExtraCashOfAPackageArrivesByMail)
{
    begin(0, 0, 150);
    openBoxes("btnPack");
    tap("package_SubMenu_02");
    press("Sweetheart package", "ranbox_btnBuy");
    // The restart comes before the letter is opened, so the letter must have been kept by the
    // server. The player began without cash, and the 2 at the end come from it.
    town.restart();
    tap("gnv_btnMessage_D");
    town->step(1);
    Node* letter = town->find("Your package has arrived");
    ASSERT_TRUE(letter);
    town->tap(820, 640 - letter->convertToWorldSpace({0, 12}).y);  // the letter's button
    collect();
    EXPECT_EQ(purse(), Purse(0, 2, 0));
}

TEST_F(Boxes, ALimitedBoxSellsOut)
{
    begin(0, 30);
    openBoxes();
    tap("ranbox_SubMenu_04");
    for (int sold = 0; sold < 3; ++sold) {
        EXPECT_TRUE(cardShows("Sky box", formatText("%d/3", sold)));
        press("Sky box", "ranbox_btnBuy");
        // The rounds use the draws 2, 3 and 4. As the player began with cash only, the 6000 gold
        // and 20 hearts at the end are what these draws brought.
        town->setRandom({uint32_t(sold + 2)});
        ok();
        EXPECT_EQ(collect(), 1);
    }
    EXPECT_EQ(purse(), Purse(6000, 18, 20));
    expectTheSameAfterARestart();
    openBoxes();
    // The server keeps the number of sales, so the box is still sold out after the restart. Its
    // button then doesn't even open the question.
    EXPECT_TRUE(cardShows("Sky box", "3/3"));
    press("Sky box", "ranbox_btnBuy");
    EXPECT_FALSE(town->shows("notifSelect_btnOk_D"));
}

TEST_F(Boxes, ABoxSaysWhyItCannotBeBought)
{
    // So many of these two are stored that the contents of the box and the package no longer fit.
    // They can't be delivered, so they must not be paid either, and the purse has to stay the same
    // to the end.
    town.put("storage", 610, 4999).put("storage", 614, 4996);
    begin(5000, 8, 40);
    openBoxes();
    const std::tuple<const char*, const char*, std::string> kCases[] = {
        {"Garden box", "ranbox_btnBuy", localeText(Text::kStorageFullForThis)},
        {"Second town box", "ranbox_btnBuy", Util::getMultitownAlertMessage(1)}};
    for (auto& [name, button, reason] : kCases) {
        press(name, button);
        EXPECT_TRUE(town->shows(reason)) << name;
        ok();
    }
    tap("gacha_Menu_Tab_02");
    press("Flower package", "ranbox_btnBuy");
    EXPECT_TRUE(town->shows(localeText(Text::kStorageFullForThis)));
    EXPECT_EQ(purse(), Purse(5000, 8, 40));
}

TEST_F(Boxes, ABoxBoughtWithTooLittleCashLeadsToTheCashShop)
{
    begin(0, 5);
    openBoxes();
    // The window starts with two boxes at 3 cash each, so 5 cash is one too few.
    press("Playground box", "ranbox_btnBuyMulti");
    tap("randombox_multi_btnBuy_D");
    ok();
    EXPECT_TRUE(town->shows("Starter pack") && !town->shows("randombox_multi_bg"));
    // The back key leads from the cash shop straight to the town and not back to the boxes.
    town->back();
    EXPECT_TRUE(uiManager()->isTownTouchable() && !uiManager()->getShopView());
}

TEST_F(Boxes, APackageListsItsContentsAndDeliversThem)
{
    // The 700 gold and 70 hearts pay for exactly the three packages below, so the purse is empty
    // at the end.
    begin(700, 0, 70);
    openBoxes("btnPack");
    press("Flower package", "ranbox_btnDetail");
    for (auto* part : {"This package contains:", "Violet bed", "613.png", "x5"})
        EXPECT_TRUE(town->shows(part)) << part;
    tap("C_btnClose_D");
    for (auto [name, picture, places] :
         {std::tuple("Flower package", "3251", "Added to your storage."),
          {"Harvest package", "3252", "Added to your goods."},
          {"Orchard package", "3257", "Added to your storage.\nAdded to your goods."}}) {
        press(name, "ranbox_btnBuy");
        EXPECT_TRUE(town->shows(places)) << name;
        // The picture has to hang in the frame of the delivery window; one of the same name
        // elsewhere wouldn't do.
        EXPECT_EQ(town->find(formatText("%s@2x.png", picture))->getParent(),
                  town->find("getItemPack_item_bg"));
        tap("quickResult_btnOk_D");
    }
    EXPECT_EQ(purse(), Purse(0, 0, 0));
    EXPECT_EQ(stored(613), 5);
    EXPECT_EQ(dataManager()->getInvenData(2301)->getAmount(), 5);
    expectTheSameAfterARestart();
}

TEST_F(Boxes, MalformedBoxesAreShownWithoutDetailsAndMalformedRewardsAreSkipped)
{
    begin(10);
    // The first box mixes rewards without a type or with the unknown id 99999 with two good ones,
    // an item and gold. The second one has the largest int64 as its times, where adding anything
    // would overflow. The last two entries are an empty object and a plain text.
    offer(R"({"gid":"1","name":"Odd","game":"2","type":"G","price":"10","rewards":[{"objid":"1"},
              {"objType":"I","objid":"99999"},{"objType":"I","objid":"402","amount":"1"},
              {"objType":"G","amount":"1000000"}]},
             {"name":"Bare","lasttime":"9223372036854775807","duetime":"9223372036854775807"}, {}, "text")");
    openBoxes();
    press("Odd", "ranbox_btnDetail");
    EXPECT_TRUE(town->shows("Gold_400001"));
    press("Bakery", "ranbox_detail_btnDetail");
    EXPECT_TRUE(town->shows("buildingDetail_bg"));
    tap("C_btnClose_D");

    // Only the reward of type C can be used, so collect() counts one and the purse gets 3 cash.
    // The 10 gold went for the box.
    town->phone().server.replyOnce("buyrandombox2", R"({"retv":"true","data":{"reward":[{"objType":"A"},
        {"objType":"C","objid":"0","amount":"3"},"text",{"objType":"A"}]}})");
    press("Odd", "ranbox_btnBuy");
    EXPECT_EQ(collect(), 1);
    EXPECT_EQ(purse(), Purse(0, 3, 0));
    town->back();
    EXPECT_TRUE(uiManager()->isTownTouchable());
}

// Whatever goes wrong, the player either pays once and gets the rewards, or pays nothing.
TEST_F(Boxes, ABoxIsPaidAndDeliveredOrNeither)
{
    enum Trouble { kNone, kShort, kDoubleTap, kRefused, kNoAnswer, kAppEnded };
    // `gold` is the exact price: begin() gives just that much, so a purchase leaves 0, and with
    // one gold less it isn't possible. `reach` runs after begin(), because it opens the windows in
    // the freshly loaded town.
    const struct {
        std::function<Point()> reach;  // position of the button that buys
        const char* act;
        int gold;
    } kWays[] = {
        {[&] { return openBoxes(), buttonOf("Garden box", "ranbox_btnBuy"); }, "buyrandombox2", 250},
        {[&] { return openBoxes("btnPack"), buttonOf("Flower package", "ranbox_btnBuy"); }, "buypkgbox", 700},
        {[&] { return openClub(VipTab::kBoxes), buttonOf("Club box", "ranbox_btnBuy"); }, "buyrandombox2",
         2500},
        {[&] {
             return tap("gnv_btnTrade_D"), press("Stone duck", "recy_itemBtnInfo"), Point{600, 520};
         },
         "buyTradeItem", 50}};
    for (auto& way : kWays) {
        for (Trouble trouble : {kNone, kShort, kDoubleTap, kRefused, kNoAnswer, kAppEnded}) {
            // The trouble is printed as its position in the enum, so 3 means kRefused.
            SCOPED_TRACE(formatText("%s for %d, trouble %d", way.act, way.gold, int(trouble)));
            // Forgets earlier purchases. Otherwise the garden box would cost its regular 500 from
            // the second purchase on and not 250.
            town.account().root()->remove("boxes");
            // The end of the club's membership is moved to tomorrow, as one of the ways buys in
            // the club.
            town.set("grade_end", Clock::now().seconds + 86400).put("storage", 610, 6);
            begin(way.gold - (trouble == kShort));
            Point button = way.reach();
            // Taken after the window is open, so that only the purchase itself can make a
            // difference.
            auto before = belongings();
            town->setRandom({0});
            town->phone().server.refusalsToCome = trouble == kRefused;
            town->phone().server.unreachable = trouble == kNoAnswer;
            for (int taps = trouble == kDoubleTap ? 2 : 1; taps > 0; --taps) town->tap(button.x, button.y);
            if (trouble == kAppEnded) town.restart();
            collect();

            // The app's end counts as bought: the request had gone out with the tap, and the
            // restart comes right after it.
            bool bought = trouble == kNone || trouble == kDoubleTap || trouble == kAppEnded;
            if (trouble != kAppEnded) {
                // The number of requests is compared with a bool. One is sent if the purchase
                // works or is refused, and still only one after a double tap. None arrives if the
                // gold is short or the server can't be reached.
                EXPECT_EQ(sent(way.act), bought || trouble == kRefused);
            }
            EXPECT_EQ(dataManager()->getUserGold(), bought ? 0 : before[0]);
            // The lists have to differ if something was bought and be equal if not, whichever
            // amount it concerns.
            EXPECT_EQ(belongings() == before, !bought);
            EXPECT_FALSE(waits());
            expectTheSameAfterARestart();
        }
    }
}

TEST_F(Boxes, ARefusedPurchaseGivesTheDiscountBack)
{
    // With 250 gold the second purchase works only at the special price, as the regular 500 would
    // be too much. So it also proves that the refused one took neither the gold nor the discount.
    begin(250);
    openBoxes();
    town->phone().server.refusalsToCome = 1;
    press("Garden box", "ranbox_btnBuy");
    tap("notifNpc_btnOk_D");
    tap("ranbox_SubMenu_02");
    EXPECT_TRUE(cardShows("Garden box", localeText(Text::kSpecialPrice)));
    press("Garden box", "ranbox_btnBuy");
    EXPECT_EQ(collect(), 1);
}

TEST_F(Boxes, ABoxPageCanSwitchItsKindOfSaleWithoutATap)
{
    begin(0);
    openBoxes();
    auto* page = testkit::findNode<RandomBoxShopView>();
    ASSERT_TRUE(page);
    const int all = testkit::findNode<CardList>()->getTotalScreens();
    // Called directly, without a tap on the tab. The selection kept by the UI manager, the cards
    // and the highlighted tab have to follow all the same, and the list gets shorter because it
    // shows one kind of sale only.
    page->updateRandomBoxShopView(BoxSale::kBulk);
    EXPECT_EQ(uiManager()->getSelectedRandomBoxShopTabType(), BoxSale::kBulk);
    EXPECT_LT(testkit::findNode<CardList>()->getTotalScreens(), all);
    EXPECT_TRUE(town->shows("ranbox_SubMenu_03_On"));
}

}  // namespace
