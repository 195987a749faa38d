/*
 * Plays farm stays from both sides: the player asks to stay at a friend's factory, or owns the
 * factory where a guest asks. As a guest, the player loads a neighbour's town through visit and
 * taps a factory there. As an owner, the player has a working factory, over which the card of a
 * waiting guest appears with buttons to accept or reject. Accounts and servers are prepared
 * through the town before or between restarts, and town.wait moves time on so that guests arrive,
 * answer or leave.
 */
#include <gtest/gtest.h>

#include "data/codes/AuthTypes.h"
#include "data/codes/texts/Town.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "game/timers/HeartBeat.h"
#include "host/phone/Phone.h"
#include "host/server/Records.h"
#include "hud/farmstay/FarmStayCards.h"
#include "hud/farmstay/ObjectFarmStayInfoPanel.h"
#include "kit/Town.h"
#include "net/replies/social/CoupleTownReceiver.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownPanelLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"

using testkit::Town;

namespace {

constexpr int kMill = 16, kBakery = 402, kWheat = 10002, kHour = 3600;
constexpr const char *kTom = "2002", *kYuki = "2003", *kPablo = "2004", *kFlour = "2401";

struct FarmStay : testing::Test {
    // The menu mode and the neighbour are set before the town is requested. The three seconds let
    // it load, and the check makes sure that the right town is on the screen.
    void visit(const std::string& neighbour)
    {
        uiManager()->setMenuMode(MenuMode::kFriendTown);
        dataManager()->setFriendSeq(neighbour);
        gameManager()->showFriendTown(neighbour);
        town->step(3);
        ASSERT_EQ(dataManager()->getFUID(), neighbour);
        villagerManager()->removeAllVillager();  // the villagers' hearts may cover a factory
    }

    // Relies on an idle mill in the starting town, so it must not follow town.clear(). With two
    // wheat in the inventory, a tap on the mill starts the work at once.
    void startMill()
    {
        town.put("inven", kWheat, 2).restart();
        town.tap(town.object(kMill), 3);
        ASSERT_EQ(town.object(kMill)->getMapObj()->getState(), osSeed);
    }

    // Moves the view until a bakery with a guest stands at this point, and taps it.
    void tapGuestAt(Point point, int col, int row)
    {
        town.clear().add(kBakery, col, row, osSeed, 400, kHour).restart();
        // The distance that the view must move to bring the bakery under the point. Its y grows
        // upwards and the drag counts from the top, so y is subtracted: a way of (50, 30) drags
        // from (640, 400) to (690, 370).
        const Point way = point - town.object(kBakery)->convertToWorldSpace({0, 0});
        town->drag(640, 400, 640 + way.x, 400 - way.y, 1);
        town->step(1);
        // The point is in world coordinates as well. For (100, 290) the tap goes to (100, 425), a
        // little above the bakery's origin.
        town->tap(point.x, 715 - point.y);
        town->step(1.5f);
    }

    void typePin(const std::string& pin)
    {
        town->step(0.5f);
        // Button names carry two digits, so 7 presses inputPassword_btn07_D. The PIN is a string
        // because leading zeros count.
        for (char digit : pin) ASSERT_TRUE(town->tap(formatText("inputPassword_btn%02d_D", digit - '0')));
        ASSERT_TRUE(town->tap("inputPassword_btnConfirm"));
        town->step(0.5f);
    }

    // Searches the town that is on the screen, a friend's or the player's own. It returns the
    // first factory reserved with a PIN, or null when there is none.
    static TillhavenObject* reservedFactory()
    {
        for (auto& object : Town::field().getObjList()) {
            if (object->getSecretFarmStayInfo()) return object;
        }
        return nullptr;
    }

    Town town;
};

TEST_F(FarmStay, ThePlayerCanStayAtTheBakeryOfAFriend)
{
    int hearts = dataManager()->getUserHeart();
    visit(kTom);
    town.tap(town.object(kBakery));
    ASSERT_TRUE(town->tap("makeNow_friends_btnStay"));
    town->step(1);
    EXPECT_TRUE(town->shows("friendsProfile_wait"));
    // One of the day's 12 stays is used as soon as the player asks, before the friend has
    // answered.
    EXPECT_EQ(dataManager()->getFarmStayLimit(), 11);

    town.wait(120);
    // While the player is away the friend accepts: the card changes from waiting to staying, and
    // the player has one heart more.
    town.restart();
    EXPECT_EQ(dataManager()->getUserHeart(), hearts + 1);
    visit(kTom);
    EXPECT_TRUE(town->shows("friendsProfile_stay"));
}

TEST_F(FarmStay, AClickThatWasAimedAtAFriendsTownDoesNotStayAtTheBakeryThatHasJustOpened)
{
    visit(kTom);
    // Steps only 0.1 s, so the window is still opening when the next tap comes.
    town.tap(town.object(kBakery), 0.1f);
    const Node* stay = town->find("makeNow_friends_btnStay_D");
    ASSERT_TRUE(stay);
    const Point at = toGL(stay->convertToWorldSpace(fromMiddle(0, 0).on(stay)));
    // Taps the place and not the picture, like a finger that was already on its way to the town.
    town->tap(at.x, at.y);
    town->step(1);
    EXPECT_FALSE(town.asked("requestFarmstay"));
}

TEST_F(FarmStay, APartnersFurtherStaysRemainOnTheDayOfTheSeparation)
{
    // The partnership still has a day to run, so it is the cancelling below that ends it and not
    // its term.
    town.account().part("couple")->set(
        "couple", record({{"fuid", kTom}, {"fnick", "Tom"}, {"expireTm", Clock::now().seconds + 86400}}));
    // One stay with this friend is already used today, so the request below is a further one.
    town.account().spendDaily("stays" + std::string(kTom), 1);
    town.restart();
    visit(kTom);
    userState()->requestCancelCouple(kTom, "", CoupleTownReceiver::EndCouple);
    town->step(1);
    // Without this check the test could pass just because the two are still partners.
    ASSERT_FALSE(dataManager()->isMyCoupleTown(kTom));
    town.tap(town.object(kBakery));
    ASSERT_TRUE(town->tap("makeNow_friends_btnStay"));
    town->step(1);
    EXPECT_TRUE(town->shows("friendsProfile_wait"));
}

TEST_F(FarmStay, AFactoryWithoutIngredientsTakesNoGuest)
{
    visit(kTom);
    // Opens the window directly, so the stay button can be pressed whatever a tap on this bakery
    // would have opened.
    auto window = make<ObjectFarmStayInfoPanel>();
    window->doInitial(town.object(kBakery), true);
    window->show();
    town->step(0.6f);
    // Takes the requests recorded so far, so that the check below sees only what the stay button
    // sends.
    town->requests();
    ASSERT_TRUE(town->tap("makeNow_friends_btnStay"));
    town->step(1);
    EXPECT_TRUE(town->requests().empty());
    EXPECT_TRUE(town->shows("makeNow_item_bg"));
}

TEST_F(FarmStay, ACouponIsUsedOnlyAfterAQuestion)
{
    // Spends stays until the limit of 12 refuses another, so that only a coupon can pay for one.
    while (town.account().spendDaily("stays", 12)) {
    }
    town.account().give("U", 2);
    town.restart();
    int coupons = dataManager()->getUserCoupon();
    visit(kTom);
    EXPECT_TRUE(town->shows("friendsStay_IconCoupon"));
    // The first round cancels the question and the second agrees. The check at the start of round
    // two proves that cancelling sent nothing, and in the end just one coupon is gone.
    for (const char* answer : {"notifSelect_btnCancle", "notifSelect_btnOk"}) {
        EXPECT_FALSE(town.asked("requestFarmstay"));
        town.tap(town.object(kBakery));
        ASSERT_TRUE(town->tap("makeNow_friends_btnCoupon"));
        town->step(0.5f);
        ASSERT_TRUE(town->tap(answer));
        town->step(1);
    }
    EXPECT_TRUE(town->shows("friendsProfile_wait"));
    EXPECT_EQ(dataManager()->getUserCoupon(), coupons - 1);
}

TEST_F(FarmStay, ASecretStayNeedsThePinFromTheOwnersGreeting)
{
    visit(kYuki);
    // The PIN is the four characters that follow the fixed beginning of the greeting.
    std::string pin = dataManager()->getTownWord().substr(std::string("My PIN is ").size(), 4);
    town.tap(reservedFactory());
    ASSERT_TRUE(town->tap("makeNow_friends_btnPass"));
    typePin("1111");
    EXPECT_TRUE(town->shows(localeText(Text::kWrongPin)));
    town->tap("notifSelect_btnOk");
    // The wrong PIN leaves the number pad open, so the right one can be typed after the message is
    // closed.
    typePin(pin);
    ASSERT_TRUE(town->tap("makeNow_friends_btnStay"));
    town->step(1);
    ASSERT_TRUE(reservedFactory()->getFarmStayInfo());
    EXPECT_EQ(reservedFactory()->getFarmStayInfo()->getFUid(), dataManager()->getUserID());
}

TEST_F(FarmStay, AFriendsFactoryShowsAGuestWhoStaysThere)
{
    visit(kPablo);
    EXPECT_TRUE(town->shows("friendsProfile_stay"));
}

TEST_F(FarmStay, AnAcceptedGuestBringsMoreFlour)
{
    startMill();
    // A guest is waiting at the working mill once the town is loaded again.
    town.restart();
    town.tap(town.object(kMill));
    ASSERT_TRUE(town->tap("friendsProfile_sel_btnOk"));
    for (bool shown : {false, true}) {  // the guest's card, before and after the switch is pressed
        town->step(2);
        EXPECT_EQ(town->shows("friendsProfile_"), shown);
        EXPECT_TRUE(town->tap("gnv_Mode_btnShow"));
    }
    town.tap(town.object(kMill));
    EXPECT_TRUE(town->shows("makeNow_farmStay_bg"));
    town->back();

    town.wait(48 * kHour);  // while a guest stays, the flour doesn't spoil
    EXPECT_TRUE(town->shows("friendsProfile_iconFarmstay"));
    int before = dataManager()->existItemInInven(kFlour);
    town.tap(town.object(kMill), 3);
    int flour = dataManager()->existItemInInven(kFlour);
    // A mill without a guest would add a single flour, so the gain must be more than 1.
    EXPECT_GT(flour, before + 1);
    EXPECT_FALSE(town->shows("friendsProfile_iconFarmstay"));
    town.restart();
    EXPECT_EQ(dataManager()->existItemInInven(kFlour), flour);
    // Collecting the product also ends the stay, and the guest must not return with the restart.
    EXPECT_FALSE(town.object(kMill)->getFarmStayInfo());
}

TEST_F(FarmStay, AGuestsCardLiesOverTheOtherCardsWhileItsButtonsAreShown)
{
    town.clear().add(kBakery, 6, 6, osSeed, 400, kHour).add(kBakery, 14, 6, osSeed, 400, kHour).restart();
    // Both cards hold this picture, and find returns just one of them, which depends on their
    // order. A change of that order shows as another parent.
    Node* front = town->find("friendsProfile_wait")->getParent();
    town.tap(town.objectAt(6, 6));
    ASSERT_TRUE(town->shows("friendsProfile_sel_btnOk"));
    EXPECT_NE(town->find("friendsProfile_wait")->getParent(), front);
    town->tap(640, 560);
    // A tap beside the cards hides the buttons and puts the cards back in their first order.
    EXPECT_EQ(town->find("friendsProfile_wait")->getParent(), front);
}

TEST_F(FarmStay, AGuestsCardHangsOverTheFactoryThatTheGuestWants)
{
    town.clear();
    for (int col : {8, 11, 14}) town.add(kBakery, col, 8, osSeed, 400, kHour);
    town.restart();
    town->step(2);
    int cards = 0;
    for (auto& child : uiManager()->getTownScene()->getPnLayer()->getChildren()) {
        auto* card = as<FarmStayStatusPanel>(child);
        if (!card) continue;
        ++cards;
        // Compares each card with its own factory, so cards swapped between neighbouring bakeries
        // would fail as well.
        EXPECT_NEAR(card->convertToWorldSpace({0, 0}).x, card->getEObj()->convertToWorldSpace({0, 0}).x, 10);
    }
    // Without the count the loop would also pass if it found no cards.
    EXPECT_EQ(cards, 3);
}

TEST_F(FarmStay, TheAnswersToAGuestLieClearOfTheQuestButtons)
{
    tapGuestAt({100, 290}, 3, 20);
    ASSERT_TRUE(town->shows("friendsProfile_sel_btnNo_D"));
    const auto boxOf = [&](const char* picture) {
        const Node* node = town->find(picture);
        // Turns the node's own box into world coordinates, as the two pictures have different
        // parents.
        return node->worldTransform().apply(Rect({}, node->getContentSize()));
    };
    const Rect no = boxOf("friendsProfile_sel_btnNo_D"), quests = boxOf("gnv_quest_npcThumb");
    // The left edge of the reject button must lie to the right of the quest picture's right edge.
    EXPECT_GT(no.minX(), quests.maxX());
}

TEST_F(FarmStay, AGuestBesideThePurseCanBeAccepted)
{
    // Brings the guest close to the purse in the HUD. The tap must reach the card's button and not
    // open the shop.
    tapGuestAt({1000, 640}, 20, 3);
    ASSERT_TRUE(town->tap("friendsProfile_sel_btnOk_D"));
    town->step(1);
    EXPECT_FALSE(uiManager()->isOpen(Window::Shop));
    EXPECT_FALSE(town->shows("friendsProfile_wait"));
}

TEST_F(FarmStay, AGuestWhomTheIdleTownHidIsNotAcceptedUnseen)
{
    town.clear().add(kBakery, 8, 8, osSeed, 400, kHour).restart();
    town.tap(town.object(kBakery));
    const Node* accept = town->find("friendsProfile_sel_btnOk_D");
    ASSERT_TRUE(accept);
    // The place is kept while the button can still be seen. After nine idle seconds the town menu
    // is hidden, and a tap on the same place must leave the guest waiting.
    const Point at = toGL(accept->convertToWorldSpace(fromMiddle(0, 0).on(accept)));
    town->step(9);
    ASSERT_TRUE(uiManager()->isHideTownMenu());
    HeartBeat::shareManager()->setTouch();
    town->tap(at.x, at.y);
    town->step(1);
    EXPECT_TRUE(town->shows("friendsProfile_wait"));
}

TEST_F(FarmStay, ARejectedGuestDoesNotAskAgain)
{
    startMill();
    town.restart();
    town.tap(town.object(kMill));
    // Rejecting asks first. Cancelling keeps the card and its buttons, so the second round can
    // press the same button again and agree.
    for (const char* answer : {"notifSelect_btnCancle", "notifSelect_btnOk"}) {
        ASSERT_TRUE(town->tap("friendsProfile_sel_btnNo"));
        town->tap(answer);
        town->step(1);
    }
    EXPECT_FALSE(town->shows("friendsProfile_wait"));
    town.restart();
    EXPECT_FALSE(town->shows("friendsProfile_wait"));
}

TEST_F(FarmStay, TheGuestKeepsWaitingWhenTheAnswerDoesNotReachTheServer)
{
    startMill();
    town.restart();
    town.tap(town.object(kMill));
    town->phone().server.unreachable = true;
    town->tap("friendsProfile_sel_btnOk");
    town->step(1);
    ASSERT_TRUE(town->shows("friendsProfile_wait"));
    // The card must be fully visible again and not stay faded from the answer that failed.
    EXPECT_EQ(town->find("friendsProfile_wait")->getOpacity(), 255);
}

TEST_F(FarmStay, OnlyASocialLoginCanAskFriendsToStay)
{
    startMill();
    town.tap(town.object(kMill));
    EXPECT_TRUE(town->shows(localeText(Text::kStayHint)));
    town->back();
    town->step(0.5f);

    // The first login only gets the hint. With a social login the same window offers the button
    // that calls friends.
    dataManager()->setAuthType(AuthType::kFacebook);
    town.tap(town.object(kMill));
    ASSERT_TRUE(town->tap("makeNow_farmStayWant_btnCall"));
    town->step(1);
    EXPECT_TRUE(uiManager()->isOpen(Window::MarketAlarm));
    town.wait(kHour);  // the flour is ready, so no friend is needed any more
    // Gives the window time to close by itself, since nothing here presses a button.
    town->step(1.5f);
    EXPECT_FALSE(uiManager()->isOpen(Window::MarketAlarm));
    EXPECT_TRUE(uiManager()->isTownTouchable());
}

TEST_F(FarmStay, APinReservesTheMillUntilItsProductIsCollected)
{
    startMill();
    town.tap(town.object(kMill));
    ASSERT_TRUE(town->tap("makeNow_farmStayWant_btnPass"));
    // The leading zeros test that the PIN is handled as text and not as the number 42.
    typePin("0042");
    EXPECT_TRUE(town->shows("0042"));
    EXPECT_TRUE(town->shows("shop_lock_icon"));
    town->back();

    town.wait(100);
    town.restart();
    EXPECT_TRUE(town.object(kMill)->getFarmStayInfo()) << "a friend who knows the PIN has come";
    // After these 300 s the flour is ready, and the tap collects it. That also ends the
    // reservation, which must still be gone after a restart.
    town.wait(300);
    town.tap(town.object(kMill), 3);
    town.restart();
    EXPECT_FALSE(reservedFactory());
}

}  // namespace
