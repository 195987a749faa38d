#include "Shopper.h"

#include "shop/gift/GiftShopView.h"

namespace {

class Giver : public Shopper {
protected:
    void openGiftShop()
    {
        tap("gnv_btnFriend2_D");
        town->step(1);
        town->tap(640, 530);  // Marta's picture
        town->step(3);
        tap("gnvFriend_btnGift_D");
    }
};

TEST_F(Giver, ANeighbourGetsAnObjectAndCash)
{
    begin(500);
    openGiftShop();
    EXPECT_FALSE(waits());
    EXPECT_EQ(buttonsBeneath(uiManager()->getGiftShopView()), Names());
    tapCard("10 cash for a friend");
    ok();
    town->step(1);
    EXPECT_TRUE(town->shows(localeText("0301", "10 cash for a friend", "Marta")));

    tap("giftShop_Menu_Tab_02");
    tapCard("Bakery");
    EXPECT_TRUE(town->shows(localeText("0381"))) << "600 gold";
    ok();
    town->tap(middleOf(card("Mill")) + 70, 470);
    ASSERT_TRUE(town->shows("Flour"));
    tapCard("Chicken coop");
    EXPECT_FALSE(town->shows("Flour") || town->shows(localeText("0379"))) << "that tap only closes the panel";
    tapCard("Mill");
    ok();
    EXPECT_TRUE(town->shows(localeText("0380", "Marta")) && town->shows("200"));
    EXPECT_TRUE(isLocked("Mill")) << "300 gold";
    town->step(6);
    EXPECT_FALSE(town->shows("notif_top_bg"));

    town.restart();
    EXPECT_EQ(purse(), Purse(200, 0, 0));
    tap("gnv_btnMessage_D");
    town->step(1);
    EXPECT_TRUE(town->shows("Marta thanks you for your gift."));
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
