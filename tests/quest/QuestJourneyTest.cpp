/*
 * Plays quests as a player does, by pressing pictures on a 960 by 640 screen and looking at the
 * windows, texts and requests that follow. A test first prepares the account or the town and
 * restarts, so that the game loads the change, and then opens a quest from the list or one made up
 * on the spot. Time matters throughout: short waits put a press before a reply or a report, long
 * ones let a limit or a week run out. The fixture also fails a test in which the server refused a
 * request that nobody took.
 */
#include "data/codes/ActionCodes.h"
#include "data/codes/CookCodes.h"
#include "data/codes/HouseCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/SocialCodes.h"
#include "data/codes/texts/Town.h"
#include "data/files/JsonUtil.h"
#include "engine/core/Clock.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "host/server/Records.h"
#include "quest/Journey.h"
#include "quest/windows/QuestLink.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"
#include "ui/screens/Shortcuts.h"

namespace {

class QuestJourney : public Journey {
protected:
    // Opens a quest with one task that the server doesn't know. `more` contains further members of the quest.
    void openOwn(int code, const std::string& ids, const std::string& link, int price = 2,
                 const std::string& more = "")
    {
        // The quest goes straight to the window and never into the quest manager. Its task wants 5
        // and has no progress, so it stays open until it is passed, and `price` is the cash that a
        // pass costs.
        auto made = JsonUtil::parse(formatText(
            R"({"quest":"77","npc":"700002","status":"3","desc":"A story","articles":[{"no":"1","req":"%d","objSeq":"%s",
            "cnt":"5","passCash":"%d","linkShopId":"%s","title":"A task"}],"rewards":[{"no":"1","type":"G","cnt":"9"}]%s})",
            code, ids, price, link, more));
        // The Ref made here ends with this statement, so the window has to hold the quest itself.
        uiManager()->openQuestDetailView(make<THQuest>(made.get()).get());
        town->step(0.4f);
    }
    // The first button only asks; the payment starts with the second. Each press also waits 0.6 s
    // for the windows to settle.
    void passTask()
    {
        press("questDetail_btnPass_D");
        press("notifSelect_btnOk_D");
    }
};

TEST_F(QuestJourney, AQuestRunsFromItsCutSceneToTheNextQuest)
{
    // Only 0.1 s pass here, so that the next tap falls into the time before the first line
    // appears.
    press("gnv_quest_npcThumb_700002", 0.1f);
    town->tap(480, 300);  // the first line hasn't appeared, so the tap skips nothing
    town->step(1.2f);
    EXPECT_TRUE(town->shows("There you are! The house and the fields are yours now."));
    town->tap(480, 300);
    town->step(0.7f);
    EXPECT_TRUE(town->shows("And the hens! They're hungry again."));
    for (int line = 0; line < 2; ++line) {
        town->tap(480, 300);
        town->step(0.7f);
    }
    // The scene is reported as read once, although it took several taps to get through it.
    EXPECT_EQ(sent("setQuestRead"), 1);
    ASSERT_TRUE(town->shows("Harvest corn"));

    int cash = dataManager()->getUserCash(), gold = dataManager()->getUserGold();
    press("questDetail_btnPass_D");
    // Turning the question down must cost nothing: the two passes that follow take 3 cash
    // together, and that is the whole difference checked below.
    press("notifSelect_btnCancle_D");
    passTask();
    EXPECT_TRUE(town->shows("questDetail_markOk"));
    passTask();
    EXPECT_EQ(dataManager()->getUserCash(), cash - 3);

    press("questDetail_btnGetReward_B_D");
    // Two taps without a step between them stand for an impatient player. Just one claim may be
    // sent, or the reward would be asked for twice.
    town->tap("questReward_btnConfirm_D");
    town->tap("questReward_btnConfirm_D");
    town->step(1);
    EXPECT_EQ(sent("setUserQuestComplete"), 1);
    EXPECT_TRUE(uiManager()->isTownTouchable());
    // The first round looks at the running game, the second at the state after a restart. The 80
    // gold and the change from quest 1001 to 1002 must therefore be stored by the server too.
    for (int start = 0; start < 2; ++start) {
        EXPECT_EQ(dataManager()->getUserGold(), gold + 80);
        EXPECT_FALSE(quest(1001));
        EXPECT_TRUE(quest(1002));
        town.restart();
    }
}

TEST_F(QuestJourney, AFinishedQuestSaysSoInTheListAtOnce)
{
    constexpr int kCorn = 1;
    // Each harvest brings 2 and the task wants 8, so these four fields are just enough: after
    // three the count is 6 of 8.
    for (int col : {10, 12, 14, 16}) town.add(kCorn, col, 18, osComplete);
    town.restart();
    // Paying for the first task leaves only the harvest open, so that the last field decides when
    // the quest is complete.
    userState()->cashPass(quest(1001)->findArticleById(1));
    town->step(1);
    for (int col : {10, 12, 14, 16}) {
        // Checked before each harvest, so the label may appear only after the fourth one.
        EXPECT_FALSE(town->shows("gnv_lable_qusetComplete"));
        town.tap(town.objectAt(col, 18), 3);
    }
    EXPECT_TRUE(town->shows("gnv_lable_qusetComplete"));
}

// The report of a harvest brings the quests 0.7 s later.
TEST_F(QuestJourney, AQuestThatIsPressedWhileTheListChangesOpens)
{
    const Node* card = town->find("gnv_quest_npcThumb_700002");
    ASSERT_TRUE(card);
    const Point at = toGL(card->convertToWorldSpace(fromMiddle(0, 0).on(card)));
    // Finger down and finger up are sent apart, so that the list can be rebuilt between them. The
    // press must still open the quest, though the card under the finger may have been replaced.
    town->down(0, at.x, at.y);
    town->step(0.1f);
    questManager()->setQuestData(make<Array>().get());  // what a reply with quests does
    town->step(0.1f);
    town->up(0, at.x, at.y);
    town->step(0.1f);
    EXPECT_TRUE(uiManager()->isOpen(Window::CutScene));
}

TEST_F(QuestJourney, QuestsThatAreOpenedRightAfterAHarvestCountIt)
{
    constexpr int kCorn = 1;  // a harvest brings two
    town.set("lv", 20).add(kCorn, 10, 18).add(kCorn, 12, 18).restart();
    // The wait of 0.2 s is shorter than the 0.7 s until a harvest is reported, so the window opens
    // while the 2 pieces of corn are still unreported.
    town.tap(town.objectAt(10, 18), 0.2f);
    uiManager()->openQuestDetailView(quest(1001));
    town->step(1);
    EXPECT_TRUE(town->shows("2/8"));
    uiManager()->closeQuestDetailView();
    town.tap(town.objectAt(12, 18), 0.2f);
    uiManager()->openWeeklyQuestView();
    town->step(1);
    // Both harvests count for the weekly mission, 2 and 2, including the one made just before the
    // window opened.
    EXPECT_TRUE(town->shows("4/20"));
}

TEST_F(QuestJourney, TheListBeginsWithEventsAndScrollsToNews)
{
    std::string list;
    // Of eight quests, 2007 is complete and the event 2008 comes last. The order in the reply thus
    // differs from the one expected on the screen, where the event stands at the top.
    for (int id = 2001; id <= 2008; ++id) {
        const bool isDone = id == 2007, isEvent = id == 2008;
        list += formatText(
            R"(%s{"quest":"%d","type":"%s","npc":"%d","status":"3","articles":[{"no":"1","req":"10","objSeq":"1","cnt":"1","userCnt":"%d","passCash":"0"}]})",
            list.empty() ? "" : ",", id, isEvent ? "ev" : "ma", isEvent ? 700023 : 700002, int(isDone));
    }
    // Without this the quests from the login would stay in the list and change its length and
    // order.
    questManager()->reset();
    auto reply = JsonUtil::parse("{\"quests\":[" + list + "]}");
    questManager()->setQuestData(reply->array("quests"));
    town->step(1);
    // A picture that isn't found gets a height of 0, which lies outside the range and so counts as
    // not in view.
    auto isInView = [&](const char* picture) {
        const Node* node = town->find(picture);
        const float y = node ? node->convertToWorldSpace({0, 0}).y : 0;
        return y > 220 && y < 560;
    };
    // The list has moved to the finished quest by itself. It stands at its lower end, so there is
    // more above and nothing below.
    EXPECT_TRUE(isInView("gnv_lable_qusetComplete"));
    EXPECT_TRUE(town->shows("gnv_quest_moreUp"));
    EXPECT_FALSE(town->shows("gnv_quest_moreDown"));
    // The drag is far longer than the screen is high, to reach the other end of the list. The two
    // seconds after it let the movement come to rest.
    town->drag(50, 200, 50, 2000, 0.5f);
    town->step(2);
    EXPECT_TRUE(isInView("gnv_lable_event"));
    EXPECT_TRUE(town->shows("gnv_quest_moreDown"));
}

TEST_F(QuestJourney, ATasksLinkOpensTheWindowWhereItCanBeDone)
{
    // Object 613 in the storage is what separates two rows below: a task for 318 or 613 opens the
    // house, where the stored one can be taken out, while a task for 318 alone opens the shop.
    town.set("lv", 15).put("storage", 613, 1).restart();
    struct Case {
        int code;
        const char *ids, *link;
        Window opens;
        int shopTab = 0, subTab = 0;
    };
    for (auto [code, ids, link, opens, shopTab, subTab] : {
             Case{acSow, "1", "1", Window::Shop, ShopTab::kCrops},
             Case{acBuyObject, "402", "402", Window::Shop, ShopTab::kBuildings},
             Case{acBuyObject, "671", "671", Window::Shop, ShopTab::kSocial},
             Case{acHarvest, "2202", "202", Window::Shop, ShopTab::kTrees},
             Case{acPlaceObjects, "318,613", "318", Window::MyHouse},  // object 613 lies in the storage
             Case{acPlaceObjects, "318", "318", Window::Shop, ShopTab::kObjects},
             Case{acPlaceObjects, "681", "681", Window::VipShop},
             Case{acUpgradeHouse, "3", "100", Window::MyHouse},
             Case{acSellItem, "2103", "2103", Window::Inventory},
             Case{acVisitFriend, "0", "0", Window::Social},
             Case{acReachEco, "0", "0", Window::Shop, ShopTab::kObjects, ShopTab::kAccessories},
             Case{acOpenCoupons, "0", "0", Window::Shop, ShopTab::kCash, ShopTab::kCoupons},
             Case{acOpenRandomBoxes, "0", "0", Window::RandomBox},
             Case{acOpenTradeShop, "0", "0", Window::TradeShop},
         }) {
        SCOPED_TRACE(formatText("code %d, link %s", code, link));
        openOwn(code, ids, link);
        press("questDetail_btnLink_D");
        EXPECT_FALSE(uiManager()->isOpen(Window::QuestDetail));
        EXPECT_TRUE(uiManager()->isOpen(opens));
        // A tab of 0 means that the row doesn't name one, so nothing is compared.
        EXPECT_TRUE(!shopTab || uiManager()->getSelectedShopTabType() == shopTab);
        // The cash shop and the object shop each remember their own inner tab, so the outer tab
        // decides which of the two is asked.
        EXPECT_TRUE(!subTab ||
                    subTab == (shopTab == ShopTab::kCash ? uiManager()->getSelectedCashShopTabType()
                                                         : uiManager()->getSelectedObjectShopTabType()));
        town.closeWindows();
    }
}

TEST_F(QuestJourney, ATasksLinkShowsTheFriendsWhicheverTabWasOpenLast)
{
    // Another tab is opened and the window closed again, so that there is a last tab which the
    // link has to override.
    press("gnv_btnFriend2_D");
    press("friends_Menu_Tab_04");
    press("C_btnClose_D");
    openOwn(acVisitFriend, "0", "0");
    press("questDetail_btnLink_D");
    EXPECT_EQ(uiManager()->getSelectedTab(), SocialTab::kAll);
}

TEST_F(QuestJourney, ATasksLinkShowsTheObjectOfTheTownWhereItCanBeDone)
{
    constexpr int kMill = 16, kCoop = 14, kAppleTree = 201, kWildRoses = 665;
    // Here the town already has a fitting object, so the link moves the view to it instead of
    // opening the shop. The task may name the product and the link the building, as with 10002 and
    // 16.
    struct {
        int code;
        const char *ids, *link;
        int shown;
    } cases[] = {{acFeed, "10002", "16", kMill},
                 {acHarvest, "2301", "14", kCoop},
                 {acWater, "201", "201", kAppleTree},
                 {acMoveObject, "318", "318", kWildRoses}};
    for (auto [code, ids, link, shown] : cases) {
        openOwn(code, ids, link);
        press("questDetail_btnLink_D");
        EXPECT_FALSE(uiManager()->isOpen(Window::QuestDetail) || uiManager()->isOpen(Window::Shop)) << code;
        // The object must be within 200 of the middle of the screen, which is at 480, 320.
        const Point at = town.object(shown)->convertToWorldSpace({0, 0});
        EXPECT_NEAR(at.x, 480, 200) << code;
        EXPECT_NEAR(at.y, 320, 200) << code;
    }
}

TEST_F(QuestJourney, ATasksLinkPointsAtAnObjectThatWaitsForTheTask)
{
    constexpr int kCorn = 1, kMill = 16, kHour = 3600;
    // The third and fourth row belong together: corn in osWater is preferred to corn in osSeed,
    // but gives way to corn in osComplete. The same state is therefore the waiting one in one row
    // and the busy one in the next.
    struct {
        int code;
        const char* ids;
        int object, busy, waiting;  // states
    } cases[] = {{acWater, "1", kCorn, osSeed, osWater},
                 {acFeed, "10002", kMill, osSeed, osCompleteBuilding},
                 {acHarvest, "2103", kCorn, osSeed, osWater},
                 {acHarvest, "2103", kCorn, osWater, osComplete}};
    for (auto [code, ids, object, busy, waiting] : cases) {
        town.clear().add(object, 18, 18, busy, kHour).add(object, 3, 20, waiting).restart();
        // The view starts at the busy object, so a link that merely took the nearest one would
        // point at the wrong place.
        town.look(18, 18);
        openOwn(code, ids, ids);
        press("questDetail_btnLink_D");
        const Node* arrow = town->find("tutorial_arrow_2");
        ASSERT_TRUE(arrow) << code;
        // Only the horizontal position is compared, as the arrow floats at another height than the
        // object. The two objects stand far enough apart for a tolerance of 20.
        EXPECT_NEAR(arrow->convertToWorldSpace(fromMiddle(0, 0).on(arrow)).x,
                    town.objectAt(3, 20)->convertToWorldSpace({0, 0}).x, 20)
            << code;
    }
}

TEST_F(QuestJourney, ATasksLinkPointsForJustAsLongWhenItIsPressedAgain)
{
    constexpr int kMill = 16;
    town.clear().add(kMill, 18, 18, osCompleteBuilding).restart();
    // The second press comes while the first arrow is still there. If the first arrow's time went
    // on running, it would end during the second wait of 4 s. After the second press the arrow is
    // there at about 4.6 s and gone at about 5.6 s.
    for (float seconds : {3.0f, 4.0f}) {
        openOwn(acFeed, "10002", "10002");
        press("questDetail_btnLink_D");
        town->step(seconds);
        EXPECT_TRUE(town->shows("tutorial_arrow_2")) << seconds;
    }
    town->step(1);
    EXPECT_FALSE(town->shows("tutorial_arrow_2"));
}

TEST_F(QuestJourney, AHarvestTasksLinkOpensTheSeedsWhileTheCornStillGrows)
{
    town.clear().add(1, 18, 18, osSeed, 3600).restart();
    // Without growing corn in the town, the shop would open for another reason and the test would
    // show nothing.
    ASSERT_TRUE(town.objectAt(18, 18));
    openOwn(acHarvest, "2103", "1");
    press("questDetail_btnLink_D");
    EXPECT_TRUE(uiManager()->isOpen(Window::Shop));
    EXPECT_EQ(uiManager()->getSelectedShopTabType(), ShopTab::kCrops);
}

// His town is shown without asking the server, which counts all other visits.
TEST_F(QuestJourney, AVisitToTheGamesOwnNeighbourCounts)
{
    press("gnv_btnFriend2_D", 1);
    // World positions count y from the bottom and taps from the top, so y is taken from the height
    // of 640. The further 70 puts the tap above the name.
    const Point name = town->find("Neighbour")->convertToWorldSpace({0, 0});
    town->tap(name.x + 40, 640 - name.y - 70);
    town->step(3);
    press("gnv_btnBackhome_D", 3);
    EXPECT_TRUE(quest(1003)->isQuestComplete());
}

TEST_F(QuestJourney, AFarmStayTicketFromAQuestLiesAmongTheCoupons)
{
    constexpr int kBefore = 1024, kGivesTicket = 1031;
    // Quest 1024 is entered as done, with status 4, so that quest 1031 is offered after the
    // restart.
    town.account().part("quests")->set(std::to_string(kBefore),
                                       record({{"status", 4}, {"counts", make<Dictionary>()}}));
    town.set("lv", 11).set("cash", 50).restart();
    uiManager()->openQuestDetailView(quest(kGivesTicket));
    town->step(0.6f);
    passTask();
    press("questDetail_btnGetReward_S_D");
    press("questReward_btnConfirm_D", 1.2f);
    EXPECT_TRUE(town->shows("Added to your coupons."));
    press("getItem_btnOk_D");
    // The second round runs after a restart, so the ticket must be kept in the account and not
    // just in the running game.
    for (int start = 0; start < 2; ++start) {
        town.closeWindows();
        openHouseTab(HouseTab::kCoupons);
        town->step(1.5f);
        EXPECT_TRUE(town->shows("Farm stay ticket")) << start;
        town.restart();
    }
}

TEST_F(QuestJourney, AKitchenLinkShowsItsRecipe)
{
    // With object 551 in the town the link leads straight to the recipe. The town of the next test
    // lacks it and gets a question instead.
    town.set("lv", 35).add(551, 16, 20).restart();
    for (int recipe : {3022, 3001, 3012}) {
        openOwn(acUnlockRecipe, std::to_string(recipe), std::to_string(recipe));
        press("questDetail_btnLink_D");
        const Node* name = town->find(dataManager()->getLocaleItemName(recipe));
        ASSERT_TRUE(name) << recipe;
        // A name can be found although it is scrolled out of sight, so its position has to lie on
        // the screen as well.
        EXPECT_TRUE(Rect({}, {960, 640}).contains(name->convertToWorldSpace({0, 0}))) << recipe;
        town.closeWindows();
        // The player may have left another cuisine selected
        dataManager()->setCookNationalType(Cuisine::kKorean);
    }
}

TEST_F(QuestJourney, AKitchenLinkAsksFirstWhenThereIsNoRestaurant)
{
    openOwn(acStartCooking, "3001", "3001");
    press("questDetail_btnLink_D");
    press("notifSelect_btnCancle_D");
    // After a refusal the quest window is still there, and the same link must ask again.
    press("questDetail_btnLink_D");
    EXPECT_TRUE(uiManager()->isOpen(Window::QuestDetail));
    press("notifSelect_btnOk_D");
    EXPECT_TRUE(uiManager()->isOpen(Window::Shop));
    EXPECT_EQ(uiManager()->getSelectedCashShopTabType(), ShopTab::kVaults);
    EXPECT_TRUE(town->shows("Restaurant"));
}

TEST_F(QuestJourney, CompletingATaskWithoutEnoughCashOpensTheGuide)
{
    // The price of 999 is more than the player has. The game notices this itself, so no payment
    // may reach the server, where a refusal would also fail the test.
    openOwn(acSow, "1", "1", 999);
    passTask();
    EXPECT_FALSE(uiManager()->isOpen(Window::QuestDetail));
    EXPECT_TRUE(uiManager()->isOpen(Window::Npc));
    EXPECT_EQ(sent("setUserQuestPass"), 0);
}

// The reply to a payment isn't awaited any more when another request's failure leads to a new login.
TEST_F(QuestJourney, TasksCanBePaidForAfterALoginThatCameBeforeAPaymentsReply)
{
    auto& script = town->phone().platform.script;
    script.replyDelay = 1;
    // In the first round a reply is lost and the game logs in again while the payment is still
    // unanswered. In the second round nothing is lost. If the game went on waiting for the old
    // payment, the second one would never be sent.
    for (int lost : {1, 0}) {
        uiManager()->openQuestDetailView(quest(1001));
        town->step(2);
        press("questDetail_btnPass_D");
        script.repliesToLose = lost;
        // Sent before the payment is confirmed, so that the lost reply belongs to this request and
        // not to the payment.
        if (lost) gameManager()->getRecentTime();
        press("notifSelect_btnOk_D", 8);
        EXPECT_EQ(sent("setUserQuestPass"), 1);
    }
    // Quest 1001 has two tasks and each round paid for one, so both payments must have counted.
    EXPECT_TRUE(quest(1001)->isQuestComplete());
}

TEST_F(QuestJourney, AQuestsTimeLimitCountsDownAndClosesItsWindow)
{
    // The limit lies just over an hour ahead, when no notice is shown yet. After 3540 s about a
    // minute is left and the notice is there.
    int64_t end = Clock::now().seconds + 3602;
    openOwn(acSow, "1", "-1", 0, formatText(R"(,"expire":"%lld")", end));
    EXPECT_FALSE(town->shows("questDetail_limit_notif"));
    town.wait(3540);
    EXPECT_TRUE(town->shows("questDetail_limit_notif"));
    town.wait(60);
    EXPECT_TRUE(town->shows("Ended"));
    press("notifSelect_btnOk_D");
    EXPECT_FALSE(uiManager()->isOpen(Window::QuestDetail));
}

// The harvest isn't sent yet when the time ends, as the player goes on harvesting.
TEST_F(QuestJourney, AHarvestJustBeforeTheEndOfTheTimeLimitCompletesTheQuest)
{
    constexpr int kCorn = 1, kCarrot = 102, kCarrotsInADay = 1059;
    town.clear().set("lv", 6).add(kCarrot, 3, 18);
    for (int col : {5, 7, 9}) town.add(kCorn, col, 18);
    // These quests are entered as done so that the one with the time limit is in the list after
    // the restart.
    for (const char* done : {"1001", "1002", "1006"})
        town.account().part("quests")->set(done, record({{"status", 4}, {"counts", make<Dictionary>()}}));
    town.restart();
    Ref<THQuest> limited = quest(kCarrotsInADay);
    ASSERT_TRUE(limited && limited->getExpireTime() > 0);
    // One piece short of the goal, so that the single carrot field completes the quest.
    limited->getArticles()[0]->setUsrCount(limited->getArticles()[0]->getReqCount() - 1);

    town->setClock(limited->getExpireTime() - 60);
    town.tap(town.objectAt(3, 18), 0.4f);
    town->setClock(limited->getExpireTime());
    // Each tap comes 0.4 s after the one before, sooner than the 0.7 s after which a harvest is
    // reported. The carrot harvested a minute before the end is thus still unreported when the
    // time is up.
    for (int col : {5, 7, 9}) town.tap(town.objectAt(col, 18), 0.4f);
    EXPECT_TRUE(limited->isQuestComplete());
    // `limited` holds the quest even if the manager has dropped it, so its place in the list is
    // checked separately.
    EXPECT_TRUE(quest(kCarrotsInADay));
}

TEST_F(QuestJourney, ProgressForAnExpiredWeeklyMissionIsNoError)
{
    constexpr int kCorn = 1;
    town.set("lv", 20).add(kCorn, 18, 18).restart();
    town.wait(7 * 86400);
    town.tap(town.objectAt(18, 18), 3);
    // Shows that a report really went out; without one, the empty list of refusals below would
    // mean nothing.
    EXPECT_GT(sent("setQuestStatus"), 0);
    EXPECT_EQ(town->phone().server.takeRefusals(), std::vector<std::string>());
}

TEST_F(QuestJourney, WeeklyMissionsAreStampedAndRenewedNextWeek)
{
    town.set("lv", 20).set("cash", 100).restart();
    press("gnv_btnWeekly_D");
    // Ten missions, 9001 to 9010, are passed and claimed one after the other. The next one opens
    // only when the reward before it was taken, so a round that fails ends the test.
    for (int step = 0; step < 10; ++step) {
        SCOPED_TRACE(step);
        Ref<THQuest> mission = quest(9001 + step);
        town.closeWindows();
        uiManager()->closeWeeklyQuestView(false);
        // Without a remembered position the window shows the open mission.
        dataManager()->setScrollBarPosition(ScrollMemory::kWeeklyQuests, {});
        uiManager()->openWeeklyQuestView();
        town->step(0.1f);
        press("weeklyMission_btn_pass_D");
        press("notifSelect_btnOk_D");
        press("weeklyMission_btn_comp_D");
        ASSERT_EQ(mission->getStatus(), THQuest::Rewarded);
    }
    EXPECT_TRUE(town->shows("All missions complete. Well done!"));

    town.wait(7 * 86400);
    press("notifSelect_btnOk_D");
    EXPECT_FALSE(quest(9001));
    // The new week's missions come with the restart. They begin at 9011, the number after the last
    // one of the old week.
    town.restart();
    EXPECT_FALSE(quest(9001));
    ASSERT_TRUE(quest(9011));
    EXPECT_EQ(quest(9011)->getStatus(), THQuest::New);
}

TEST_F(QuestJourney, AClaimJustAfterTheEndOfTheWeekIsNotSent)
{
    town.set("lv", 20).set("cash", 100).restart();
    for (auto* button : {"gnv_btnWeekly_D", "weeklyMission_btn_pass_D", "notifSelect_btnOk_D"}) press(button);
    // The clock jumps just before the press, so the window still offers the claim although the
    // week is over. The game has to check the time itself when the button is pressed.
    town->setClock(Clock::now().seconds + 7 * 86400);
    press("weeklyMission_btn_comp_D", 1);
    EXPECT_EQ(sent("setUserQuestComplete"), 0);
    EXPECT_TRUE(town->shows(localeText(Text::kMissionTimeUp)));
}

TEST_F(QuestJourney, TheEndOfTheWeekIsAnnouncedAfterAMissionRaisedTheLevel)
{
    for (bool replyIsLost : {false, true}) {
        SCOPED_TRACE(replyIsLost);
        // One point of experience is lacking for level 21, so the reward of the second mission
        // raises the level.
        town.set("lv", 20)
            .set("exp", dataManager()->requiredExpToCurrentLevel(21) - 1)
            .set("cash", 100)
            .restart();
        // Read again in each round, because the round before let a week pass and other missions
        // have taken their place.
        const int first = questManager()->getFirstWeekQuest()->getQuestId();
        for (int step = 0; step < 2; ++step) {  // the second mission gives experience
            uiManager()->closeWeeklyQuestView(false);
            dataManager()->setScrollBarPosition(ScrollMemory::kWeeklyQuests, {});
            uiManager()->openWeeklyQuestView();
            town->step(0.1f);
            for (auto* button : {"weeklyMission_btn_pass_D", "notifSelect_btnOk_D"}) press(button);
            // Only the reply to the second claim is lost, the one that raises the level. The
            // player then has to start the game again instead of seeing the window for the new
            // level.
            town->phone().platform.script.repliesToLose = replyIsLost && step == 1;
            press("weeklyMission_btn_comp_D");
        }
        if (replyIsLost) {
            press("notifNpc_btnOk_D", 5);
            press("StartHold_btnStart_D", 10);
        } else {
            ASSERT_TRUE(uiManager()->isOpen(Window::LevelUp));
            press("C_btnClose_D", 1);
        }
        town.closeWindows();

        uiManager()->openWeeklyQuestView();
        town.wait(7 * 86400);
        // This press needs the notice of the week's end. Whatever held notices back during the
        // level change must have been released on both ways.
        press("notifSelect_btnOk_D");
        EXPECT_FALSE(quest(first));
    }
}

}  // namespace
