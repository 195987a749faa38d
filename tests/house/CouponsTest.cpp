/*
 * Plays through the coupon and gift history pages of the player's house in a test town. A test
 * fills the account, restarts the town so that the game loads the additions, and works the windows
 * by pressing named buttons. It then checks what is shown, what was sent or, after another
 * restart, what the account kept. Refusals and prepared answers have to be set before the press
 * that sends the request.
 */
#include "house/Home.h"

namespace {

class Coupons : public Home {
protected:
    // Writes straight into the account, so the running game knows the coupon only after a restart.
    // The row ends in a time 9999 seconds ahead of the clock.
    void give(int id, int amount)
    {
        town.account()
            .list("couponbook")
            ->add(formatText("%d|%d|%d|A|1|%d", town.account().nextNumber(), id, amount,
                             Clock::now().seconds + 9999));
    }
    void use()
    {
        press("coupon_btnUse_D");
        confirm();
    }
};

TEST_F(Coupons, CouponsGiveTicketsAndExperienceEvenAfterARefusedRequest)
{
    town.set("lv", 20).restart();
    pressInTown("gnv_btnShop_D");
    press("gnv_btnShop_tip_btnShop_D");
    press("Shop_Menu_Tab_08");
    for (auto [tab, coupon] : {std::pair("shop_cash_subMenu_02", "Five farm stay tickets"),
                               std::pair("shop_cash_subMenu_04", "XP coupon")}) {
        press(tab);
        press(coupon);
        while (town->shows("notifSelect_btnOk_D")) confirm();
        town->step(3);  // waits until the banner is gone
    }
    close();
    // Read after the shopping, so that the differences below come from using the coupons alone.
    int tickets = dataManager()->getUserCoupon();
    int64_t exp = dataManager()->getUserExp();
    openHouse("MyHouse_Menu_Tab_05");
    // The first attempt is refused and the coupon is used again. The tickets must then have risen
    // by five, not by zero or ten.
    refuseOnce("setcoupon");
    use();
    dismissRefusal();
    use();
    EXPECT_TRUE(town->shows("coupon_lableDef"));

    town->step(3);
    press("coupon_SubMenu_Tab_02");
    use();
    EXPECT_TRUE(town->shows("Your coupon gave you 50 XP."));
    town.restart();
    EXPECT_EQ(dataManager()->getUserCoupon(), tickets + 5);
    EXPECT_EQ(dataManager()->getUserExp(), exp + 50);
}

// The shop says that a new coupon lies under "Coupons".
TEST_F(Coupons, TheFirstCouponIsOnThePageThatOpens)
{
    // No tab is pressed before the coupon is used, so the page that opens has to be the one that
    // holds it.
    give(410101, 50);
    town.restart();
    openHouse("MyHouse_Menu_Tab_05");
    use();
    EXPECT_TRUE(town->shows("Your coupon gave you 50 XP."));
}

TEST_F(Coupons, WhoFindsXpCouponsOnThePageThatOpensHasLookedAtThem)
{
    constexpr char kQuestBefore[] = "1024";  // the next one asks the player to look at them
    town.account().part("quests")->set(kQuestBefore, record({{"status", 4}, {"counts", make<Dictionary>()}}));
    give(410101, 50);
    town.set("lv", 20).restart();
    openHouse("MyHouse_Menu_Tab_05");
    EXPECT_EQ(sent("setUserQuestArticle").size(), 1u);
}

TEST_F(Coupons, AMemberKeepsTheSecondClubCoupon)
{
    give(42101, 1);
    give(42101, 1);
    town.restart();
    openHouse("MyHouse_Menu_Tab_05");
    press("coupon_SubMenu_Tab_03");
    use();
    EXPECT_TRUE(dataManager()->unionMember());
    // Pressed without confirming, because a notice now appears instead of the question. One
    // request in total shows that the second coupon wasn't sent.
    press("coupon_btnUse_D");
    EXPECT_TRUE(town->shows("You're already a club member."));
    EXPECT_EQ(sent("setcoupon").size(), 1u);
}

TEST_F(Coupons, APictureCouponOpensOnceItsPictureIsDownloaded)
{
    Ref<MapObj> coupon = MapObj::mapObjWithID(410101);
    uiManager()->openDetailedCouponview(coupon);
    town->step(2);
    press("couponDetail_btnDel_D");
    confirm();
    EXPECT_EQ(sent("delcoupon").at(0)->dictionary("require")->text("objSeq"), "410101");
    EXPECT_FALSE(uiManager()->IsIncludeChild(UITag::kCoupon));
}

TEST(NarrowWindow, TheCouponsTabDoesNotOverlapTheCloseButton)
{
    // This town needs its own screen size, so the test does without the fixture and its helpers.
    // If the close button took the press, the page's label would not appear.
    testkit::Town town({1024, 768});
    uiManager()->openMyHouse();
    testkit::press(town.game(), "MyHouse_Menu_Tab_05");
    EXPECT_TRUE(town->shows("coupon_lableDef"));
}

class GiftHistory : public Home {
protected:
    // Rows run from the newest down: gifts(25, 20) holds 25 to 6 and gifts(5, 5) holds 5 to 1, so
    // the two pages join without a gap.
    static Ref<Array> gifts(int newest, int count)
    {
        auto page = make<Array>();
        for (int i = newest; i > newest - count; --i)
            page->add(record({{"time", i}, {"fnick", formatText("Friend %d.", i)}, {"objSeq", 409}}));
        return page;
    }
};

TEST_F(GiftHistory, TheGiftHistoryListsSentPacksAndObjects)
{
    town.account().list("cashGifts")->add(record({{"fnick", "Yuki"}, {"productId", 41102}, {"give", false}}));
    town.set("gold", 100'000).set("cash", 100).restart();
    openFriends();
    pressFriend("Tom");
    town->step(4);
    pressInTown("gnvFriend_btnGift_D");
    press("giftShop_Menu_Tab_03");
    press("C_itemDefault_bg");
    confirm();
    town.restart();

    openHouse("MyHouse_Menu_Tab_04");
    EXPECT_TRUE(town->shows("Yuki") && town->shows("55 cash") && town->shows("Pending"));
    press("giftList_btnAgain_D");
    EXPECT_TRUE(town->shows("On its way"));
    EXPECT_FALSE(town->shows("giftList_btnAgain_D"));
    press("giftList_SubMenu_Tab_02");
    EXPECT_TRUE(town->shows("Tom") && town->shows("Delivered"));
}

TEST_F(GiftHistory, TheNextPageOfGiftsKeepsTheScrollPosition)
{
    openHouse("MyHouse_Menu_Tab_04");
    EXPECT_TRUE(town->shows("giftList_empty"));
    // Both answers wait for the same request and are used in turn, the first when the tab is
    // pressed and the second on scrolling.
    replyOnce("getGiftList", record({{"giftList", gifts(25, 20)}, {"nextPage", true}}));
    replyOnce("getGiftList", record({{"giftList", gifts(5, 5)}, {"nextPage", false}}));
    press("giftList_SubMenu_Tab_02");
    EXPECT_TRUE(town->shows("Friend 25.") && town->shows("Pickle ..."));
    // Drops the requests made so far, so that the loop ends on the request for the next page and
    // not on the one for the first.
    town->requests();
    for (int pulls = 0; sent("getGiftList").empty(); ++pulls) {
        ASSERT_LT(pulls, 9);
        town->drag(600, 700, 600, 100, 0.5f);
        town->step(1.5f);
    }
    // Friend 6 is the last row of the first page. It would be out of sight if the new rows had
    // sent the list back to its top.
    EXPECT_TRUE(town->shows("Friend 6."));
    for (int i = 0; i < 2; ++i) town->drag(600, 700, 600, 100, 0.5f);
    town->step(2);
    EXPECT_TRUE(town->shows("Friend 1."));
    // The second page said that no other follows, so scrolling to its end asks for nothing.
    EXPECT_TRUE(sent("getGiftList").empty());
}

}  // namespace
