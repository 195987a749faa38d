/*
 * Opens the mailbox with messages written to the local account or with a scripted page, then taps,
 * drags and flings its table. Rewards are checked against the player's balances, and several tests
 * restart the town to compare them with what was saved. The remembered scroll position, held by
 * the data manager, serves as the measure of all table movement. The last test builds a horizontal
 * table of its own on the same scroll memory.
 */
#include "Neighbourhood.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/SocialCodes.h"
#include "data/util/TimeUnits.h"
#include "engine/core/Clock.h"
#include "social/messages/zqTableViewController.h"
#include "ui/kit/UIKitScrollBar.h"
#include "ui/screens/UIManager.h"

namespace {

class Messages : public Neighbourhood {
protected:
    void open() { pressInTown("gnv_btnMessage_D"); }
    // The reply is queued before the window opens, because opening it sends the request. It serves
    // one request, so each call needs a closed mailbox.
    void openWith(const std::string& messages, bool next = false)
    {
        auto page = JsonUtil::parse(R"({"msgs":[)" + messages + "]}");
        page->set("next", next ? "Y" : "N");
        replyOnce("getMsg", page);
        open();
    }
    static std::string notices(int count)
    {
        std::string messages;
        // Ids run from 1 and the comma goes before every message but the first, which lets
        // openWith put the result straight into its array.
        for (int i = 1; i <= count; ++i)
            messages += formatText(R"(%s{"msgId":"%d","type":"N"})", i > 1 ? "," : "", i);
        return messages;
    }
    // The row buttons stand in one column, 60 pixels left of the close button. The title only
    // supplies the height.
    void pressButtonOf(const std::string& title)
    {
        town->tap(pixelOf("msgCenter_btnClose_D").x - 60, pixelOf(title).y);
        town->step(kSettles);
    }
    void scrollToEnd()
    {
        // Three drags of 450 pixels each, then a pause until the table has come to rest.
        for (int i = 0; i < 3; ++i) town->drag(500, 600, 500, 150, 0.3f);
        town->step(1.5f);
    }
    static float offset() { return dataManager()->getScrollBarPosition(ScrollMemory::kMessages).offset; }
    // Counts the messages loaded so far, which can be fewer than the mailbox holds.
    static int loaded() { return dataManager()->getMsgDataCount(MessageList::kCentre); }
};

TEST_F(Messages, TheMailboxReadsNoticesCollectsGiftsAndLoadsTheNextPage)
{
    town.account().list("messages")->clear();
    // Written first and so the oldest: of the 17 messages, this one and "News 1" don't fit on the
    // first page of 15.
    writeMessage(town.account(), "R", "Marta was thinking of you.", "", {"H", 0, 1});
    for (int i = 1; i <= 15; ++i)
        writeMessage(town.account(), "N", formatText("News %d", i), "The well is open.");
    writeMessage(town.account(), "G", "From the mayor", "", {"G", 0, 300});
    const int gold = dataManager()->getUserGold();
    open();
    pressButtonOf("From the mayor");
    EXPECT_EQ(dataManager()->getUserGold(), gold + 300);
    EXPECT_FALSE(town->shows("From the mayor"));

    scrollToEnd();
    const float end = offset();
    press("msgCenter_btnMore_D");
    // Collecting the gift left 14 of the first page, and the second page adds 2.
    EXPECT_EQ(loaded(), 16);
    // The new rows are added below, without moving what the player is looking at.
    EXPECT_EQ(offset(), end);
    EXPECT_FALSE(town->shows("msgCenter_btnMore_D"));
    const int hearts = dataManager()->getUserHeart();
    pressButtonOf("Marta was thinking of you.");
    EXPECT_EQ(dataManager()->getUserHeart(), hearts + 1);
    // Collecting puts the table back at its start, where "News 15" can be tapped.
    EXPECT_EQ(offset(), 0);

    pressButtonOf("News 15");
    town->step(4);
    EXPECT_TRUE(town->shows("The well is open."));

    town.restart();
    EXPECT_EQ(dataManager()->getUserGold(), gold + 300);
    EXPECT_EQ(dataManager()->getNewMsgCenter(), 0);
    open();
    // Of the 16 messages, the present and the news just read are gone.
    EXPECT_EQ(loaded(), 14);
    press("msgCenter_btnClose_D");
    EXPECT_FALSE(town->shows("msgCenter_bg"));
}

TEST_F(Messages, ATapThatStopsTheThrownMailCollectsNoPresent)
{
    town.account().list("messages")->clear();
    // Eighteen gifts fill the table, so that a tap in the button column meets a present wherever
    // the table has moved.
    for (int i = 0; i < 18; ++i) writeMessage(town.account(), "G", "From the mayor", "", {"G", 0, 300});
    const int gold = dataManager()->getUserGold();
    open();
    const float onButton = pixelOf("msgCenter_btnClose_D").x - 60;
    float from = 600, to = 300;
    for (float y : {300, 340, 380, 420, 460, 500}) {
        town->drag(500, from, 500, to, 0.1f);
        // Short enough for the table to be still moving when the tap comes.
        town->step(0.1f);
        town->tap(onButton, y);
        town->step(1);
        // Throws go up and down in turn, so the table doesn't come to rest at one end.
        std::swap(from, to);
    }
    EXPECT_EQ(dataManager()->getUserGold(), gold);
}

TEST_F(Messages, ThePlayerWhoTurnsAwayBeforeTheMailOpensIsStillToldOfIt)
{
    writeMessage(town.account(), "N", "News", "");
    town.restart();
    const int unread = dataManager()->getNewMsgCenter();
    ASSERT_GT(unread, 0);
    // The reply takes a second, so the player has left the game before the messages arrive.
    town->phone().platform.script.replyDelay = 1;
    open();
    town->background();
    town->foreground();
    town->step(5);
    EXPECT_FALSE(uiManager()->isOpen(Window::MessageCenter));
    EXPECT_EQ(dataManager()->getNewMsgCenter(), unread);
}

TEST_F(Messages, NeighboursPresentsAreKeptAfterARestart)
{
    auto owned = [] {
        const MapObj* roses = dataManager()->getStorageData(318, 0);
        // The storage has no entry for an item that isn't owned, which counts as zero.
        return std::array<int64_t, 6>{dataManager()->getUserGold(),   dataManager()->getUserHeart(),
                                      dataManager()->getUserExp(),    dataManager()->existItemInInven("2102"),
                                      roses ? roses->getAmount() : 0, dataManager()->getUserCoupon()};
    };
    const auto login = make<Dictionary>();
    for (int day = 0; day < 7; ++day) {  // each day brings another present
        town->setClock(Clock::now().seconds + kDay);
        writeMessages(town.account(), *login);
    }
    town.set("lv", 5).restart();
    // Read after the restart, so that whatever the new level or the login changes isn't taken for
    // a present.
    const auto before = owned();
    open();
    // The limit of 30 ends the loop if a message can't be removed.
    for (int i = 0; i < 30 && loaded() > 0; ++i) {
        // Always the top row: each message collected or read makes room for the next.
        pressBeside("msgCenter_btnClose_D", {-60, -85});
        uiManager()->closeNPC();
    }
    EXPECT_TRUE(town->shows("msgCenter_lableDef"));
    const auto after = owned();
    for (size_t i = 0; i < after.size(); ++i) EXPECT_GT(after[i], before[i]) << i;
    town.restart();
    EXPECT_EQ(owned(), after);
}

TEST_F(Messages, ARewardBeyondALimitStaysInTheMailboxAndNamesTheLimit)
{
    // Fills gold, hearts and the storage to their limits. The game sees these values only after
    // the restart.
    town.set("gold", kMostGold)
        .set("heart", dataManager()->getMaxHeartCount())
        .put("storage", 318, 5000)
        .restart();
    for (const char* type : {"G", "R"}) {
        for (auto& [reward, alert] : {std::pair{"G", "0298"}, {"H", "0299"}, {"I", "0283"}}) {
            openWith(formatText(
                R"({"msgId":"1","type":"%s","text":"Gift","reward":[{"type":"%s","objCnt":"1","objSeq":"318"}]})",
                type, reward));
            pressButtonOf("Gift");
            EXPECT_TRUE(town->shows(localeText(alert))) << type << reward;
            // The message must not be deleted, or the reward would be lost.
            EXPECT_FALSE(town.asked("delMsg"));
            // The first step back closes the alert, the second the mailbox, so the next round can
            // open it with a new reply.
            town->back();
            town->back();
        }
    }
}

TEST_F(Messages, AMailboxRowShowsTheContentsOfItsMessage)
{
    const struct {
        const char *message, *shown;
        // How many nodes contain "+1". "+1,234" counts too, and of three rewards only two show an
        // amount.
        size_t counts;
    } cases[] = {
        {R"({"type":"N","text":"unseen"})", "News", 0},
        {R"({"type":"G","text":"Text","reward":[{"type":"U","objCnt":"1","objSeq":"42199"}]})", "vip", 1},
        {R"({"type":"G","reward":[{"type":"U","objCnt":"1","objSeq":"410100"}]})",
         "quest_rewardType_CouponExp", 1},
        {R"({"type":"G","reward":[{"type":"P","objCnt":"1234","objSeq":"2102"}]})", "+1,234", 1},
        {R"({"type":"Q","reward":[{"type":"P","objCnt":"1","objSeq":"2102"}]})", "2102", 0},
        {R"({"type":"R","reward":["x",{"type":"G"}]})", "msgCenter_btnTake_D", 0},
        {R"({"type":"G","reward":[{"type":"I","objCnt":"1","objSeq":"7654321"}]})", "msgCenter_btnOk_D", 0},
        {R"({"reward":[{"type":"C","objCnt":"1"},{"type":"E","objCnt":"1"},{"type":"G","objCnt":"1"}]})",
         "quest_rewardType_Exp", 2},
    };
    for (auto& one : cases) {
        openWith(one.message);
        EXPECT_TRUE(town->shows(one.shown)) << one.message;
        // Searches the mailbox alone, since the same text might appear elsewhere in the town.
        EXPECT_EQ(all("+1", town->find("msgCenter_bg")).size(), one.counts) << one.message;
        town->back();
    }
}

TEST_F(Messages, TheMoreRowAppearsOnlyWhenAnotherPageExists)
{
    // A further page is offered only for a full page of exactly 15 whose reply also announces
    // more.
    for (auto& [count, next, more] :
         {std::tuple{15, true, true}, {15, false, false}, {14, true, false}, {16, true, false}}) {
        openWith(notices(count), next);
        scrollToEnd();
        EXPECT_EQ(town->shows("msgCenter_btnMore_D"), more) << count;
        // Rows are 94 high in a view of 470, and the extra row counts as one more: (15 + 1) * 94 -
        // 470 = 1034.
        EXPECT_FLOAT_EQ(offset(), float((count + more) * 94 - 470));
        town->back();
    }
}

TEST_F(Messages, AFlungTableMovesTwentyStepsUnlessATouchStopsIt)
{
    // The finger moves 9 pixels, which is 9 * 640 / 720 = 8 units in the table.
    constexpr float kMove = 9 * 640 / 720.f;
    auto fling = [&] {
        town->setClock(Clock::now().seconds + 1);  // all touches of a fling have the same second
        town->down(0, 500, 400);
        town->frames(1);
        town->move(0, 500, 391);
        town->frames(1);
        town->up(0, 500, 391);
    };
    openWith(notices(30));
    fling();
    town->step(1.5f);
    // One move under the finger and twenty after it: 21 * 8 = 168.
    EXPECT_NEAR(offset(), 21 * kMove, 0.1f);
    fling();
    town->frames(5);
    town->down(0, 500, 400);
    town->frames(1);
    const float stopped = offset();
    town->step(1);
    EXPECT_EQ(offset(), stopped);
    // Two complete flings would reach 42 * 8 = 336. Staying below 280 shows that the touch cut the
    // second one short.
    EXPECT_LT(stopped, 35 * kMove);
    town->up(0, 500, 400);
    town->back();

    // Two rows are 188 high, less than the view, so there is nowhere to scroll.
    openWith(notices(2));
    fling();
    town->step(1);
    EXPECT_EQ(offset(), 0) << "a short table springs back";
}

// The table has ten cells, each 100 wide, side by side in an area 300 wide.
TEST_F(Messages, AHorizontalTableScrollsAndItsBarFadesAtRest)
{
    class Table : public zqTableViewController {
    public:
        int opacityOfBar() { return testkit::findNode<UIKitScrollBar>(this)->getOpacity(); }
    };
    auto items = make<Array>();
    for (int i = 0; i < 10; ++i) items->add(std::to_string(i));
    auto table = make<Table>();
    // The table starts from the position remembered under this key, so an older value would shift
    // the first cells.
    dataManager()->setScrollBarPosition(ScrollMemory::kMessages, {});
    table->layerWithLayers(items,
                           {.view = {0, 0, 300, 80},
                            .firstCell = {0, 0, 92, 80},
                            .gap = 8,
                            .direction = E_SCROLL_DIR::Horizontal,
                            .cellPicture = "msgCenter_thumbUp@2x.png"},
                           ScrollMemory::kMessages);
    uiManager()->addUIChild(table, 200);
    town->frames(1);
    // Only the cells within the visible width are shown: 300 / 100 = 3 of the ten.
    EXPECT_EQ(all("msgCenter_thumbUp").size(), 3u);
    EXPECT_FALSE(table->hasMoreBefore());

    town->drag(600, 300, 100, 300, 0.2f);
    town->step(2);
    EXPECT_TRUE(table->hasMoreBefore());
    EXPECT_GT(offset(), 100);
    town->step(1);
    EXPECT_EQ(table->opacityOfBar(), 0);
    town->down(0, 300, 300);
    town->step(0.5f);
    // A resting finger is enough to bring the bar back to full opacity.
    EXPECT_EQ(table->opacityOfBar(), 255);
    town->up(0, 300, 300);

    // The table keeps using the array it was given, so two items remain after the reload. They are
    // 200 wide in an area of 300.
    for (int i = 0; i < 8; ++i) items->removeLast();
    table->reloadData();
    town->drag(300, 300, 310, 300, 0.1f);
    town->step(1);
    EXPECT_EQ(offset(), 0) << "a short table springs back";
    EXPECT_EQ(all("msgCenter_thumbUp").size(), 2u);
}

}  // namespace
