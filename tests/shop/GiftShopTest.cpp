#include "Shopper.h"
#include "data/codes/texts/Players.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "shop/gift/GiftShopView.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"

namespace {

class Giver : public Shopper {
protected:
    void openGiftShop()
    {
        tap("gnv_btnFriend2_D");
        town->step(1);
        town->tap(640, 530);  // the picture of the friend Marta
        town->step(3);
        tap("gnvFriend_btnGift_D");
    }
};

TEST_F(Giver, AFriendReceivesAnObjectAndCashAsGifts)
{
    begin(500);
    openGiftShop();
    EXPECT_FALSE(waits());
    EXPECT_EQ(buttonsBeneath(uiManager()->getGiftShopView()), Names());
    tapCard("10 cash for a friend");
    ok();
    town->step(1);
    EXPECT_TRUE(town->shows(localeText(Text::kPurchasedGiftSent, "10 cash", "Marta")));

    tap("giftShop_Menu_Tab_02");
    tapCard("Bakery");
    EXPECT_TRUE(town->shows(localeText(Text::kNotEnoughForGift))) << "600 gold";
    ok();
    town->tap(middleOf(card("Mill")) + 70, 470);
    ASSERT_TRUE(town->shows("Flour"));
    tapCard("Chicken coop");
    EXPECT_FALSE(town->shows("Flour") || town->shows(localeText(Text::kSendGift)))
        << "that tap only closes the panel";
    tapCard("Mill");
    ok();
    EXPECT_TRUE(town->shows(localeText(Text::kGiftSent, "Marta")) && town->shows("200"));
    EXPECT_TRUE(isLocked("Mill")) << "300 gold";
    town->step(6);
    EXPECT_FALSE(town->shows("notif_top_bg"));

    town.restart();
    EXPECT_EQ(purse(), Purse(200, 0, 0));
    tap("gnv_btnMessage_D");
    town->step(1);
    EXPECT_TRUE(town->shows("Marta thanks you for your gift."));
}

TEST_F(Giver, AnObjectGivenWhileACashGiftIsUnderWayIsPaid)
{
    begin(500);
    openGiftShop();
    town->phone().platform.script.replyDelay = 2;
    tapCard("10 cash for a friend");
    ok();
    constexpr int kMill = 16;
    userState()->requestSendGift(dataManager()->getFUID(), dataManager()->getTownUserName(), kMill, "I");
    town->step(12);
    EXPECT_EQ(purse(), Purse(200, 0, 0));
}

TEST_F(Giver, AGiftMayBeAboveTheGiversLevel)
{
    town.set("lv", 3).set("gold", 4000).restart();
    openGiftShop();
    tap("giftShop_Menu_Tab_02");
    EXPECT_TRUE(cardShows("Weaver", "Lv.10"));
    tapCard("Weaver");
    ok();
    EXPECT_TRUE(town->shows(localeText(Text::kGiftSent, "Marta")));
    EXPECT_EQ(dataManager()->getUserGold(), 0);
}

// The client books these purchases before the server has replied.
TEST_F(Giver, GiftsObjectsAndLandAreNeverPaidTwice)
{
    constexpr int kCoast = 1002;
    enum Trouble { kRefused, kNoAnswer, kDoubleTap, kAppEnded };
    const struct {
        std::function<void()> reach;
        const char* button;
        std::function<int()> got;
        Purse price;
    } kWays[] = {{[&] { openGiftShop(), tap("giftShop_Menu_Tab_03"), tapCard("Rose bed"); },
                  "notifSelect_btnOk_D",
                  [&] { return town.account().list("giftList")->count(); },
                  {50, 0, 0}},
                 {[&] {
                      openShop(kFarm), tapCard("Mill");
                      const MapObj* start = town.object(16)->getMapObj();
                      town.drag(4 - start->getCol(), 18 - start->getRow());
                  },
                  "edit_circleBtnOk_D",
                  [&] {
                      return int(std::ranges::count(town.field().getObjList(), 16, [](auto& object) {
                          return object->getMapObj()->getObjID();
                      }));
                  },
                  {300, 0, 0}},
                 {[&] { openShop(kViews), tapCard("Coast"); },
                  "edit_btnBuy_D",
                  [&] { return int(dataManager()->getTownBgID() == kCoast); },
                  {3000, 0, 0}},
                 {[&] { openShop(kLand), tapCard("Town of 26x26 tiles"); },
                  "notifSelect_btnOk_D",
                  [&] { return int(dataManager()->getTownSize() == 26); },
                  {0, 0, 10}}};
    for (auto& way : kWays) {
        for (Trouble trouble : {kRefused, kNoAnswer, kDoubleTap, kAppEnded}) {
            SCOPED_TRACE(formatText("way %d, trouble %d", int(&way - kWays), int(trouble)));
            auto [gold, cash, hearts] = way.price;
            town.clear().add(645, 20, 20).account().list("giftList")->clear();
            town.account().town("1")->set("mapSize", "24");
            town.account().town("1")->set("bg", "1001");
            begin(2 * gold, cash, 2 * hearts);
            way.reach();
            town->phone().server.refusalsToCome = trouble == kRefused;
            town->phone().server.unreachable = trouble == kNoAnswer;
            ASSERT_TRUE(town->tap(way.button));
            if (trouble == kDoubleTap) town->tap(way.button);
            if (trouble != kAppEnded) town->step(15);
            EXPECT_FALSE(trouble != kAppEnded && waits());
            town.restart();
            int got = way.got();
            // After an object is placed, another copy is ready to be placed, so a second tap buys it.
            if (trouble != kAppEnded) {
                EXPECT_EQ(got > 0, trouble == kDoubleTap);
            }
            EXPECT_EQ(purse(), Purse((2 - got) * gold, 0, (2 - got) * hearts));
        }
    }
}

TEST_F(Giver, ARefusedGiftCostsNothing)
{
    begin(500);
    openGiftShop();
    tap("giftShop_Menu_Tab_03");
    town->phone().server.replyOnce("sendGift",
                                   R"({"retv":"false","data":{"errcode":"ER001","message":"ER0101"}})");
    tapCard("Rose bed");
    ok();
    EXPECT_FALSE(uiManager()->getGiftShopView() || waits());
    EXPECT_EQ(dataManager()->getUserGold(), 500);
}

}  // namespace
