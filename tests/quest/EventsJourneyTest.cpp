/*
 * Plays the events that greet a player: the day's stamp, the notices, the gift board, a new level
 * with its offer, and the request for a review. The fixture moves the clock either across a
 * restart, with startLater(), or while the game lies in the background, with returnAfter().
 * greet() then clears the stamp and the news, so that a test can look at what comes after them.
 * Lost replies, delays and refusals are scripted before the step in which they are to act, and the
 * outcome is read from the open windows, the shown nodes and the account.
 */
#include <map>

#include "data/codes/texts/Start.h"
#include "engine/core/Clock.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "host/server/Records.h"
#include "quest/Journey.h"
#include "quest/events/DailyBonusView.h"
#include "quest/events/LvUpTableViewController.h"
#include "ui/screens/UiLayer.h"

namespace {

class Events : public Journey {
protected:
    void startLater(int64_t seconds)
    {
        // The clock moves before the restart, so the new launch already finds the later time.
        town->setClock(Clock::now().seconds + seconds);
        town.restart(testkit::Game::Greetings::All);
        town->step(1);
    }
    // Takes the day's stamp and closes the news.
    void greet()
    {
        for (const char* button : {"dailyEvent_summerTime_btnGet_D", "getItem_btnOk_D", "notice_btnClose_D"})
            press(button, 1.5f);
    }
    void returnAfter(int64_t seconds)
    {
        town->background();
        // Moves the clock while the game is in the background, so it has to notice the elapsed
        // time on coming back, without a restart.
        town->setClock(Clock::now().seconds + seconds);
        town->foreground();
        town->step(3);
    }
    void returnTomorrow() { returnAfter(86400); }
    // The new level is announced when the window has gone.
    void raiseLevelBehindAWindow()
    {
        uiManager()->openCompleteAtOnceInfoPanel(make<Dictionary>().get());
        uiManager()->levelUpEvent();
    }
    // Every fifth level brings one, which opens after the level's window.
    void startOffer()
    {
        // The expiry counts from the clock of this moment. Call this after the last jump in time,
        // or a jump of an hour or more outlasts the offer.
        dataManager()->setLvUpSaleData(
            record({{"Product", LocalAccount::kSalePack}, {"Expire", Clock::now().seconds + 3600}}).get());
    }
    void showNotices(std::vector<PlatformScript::Notice> notices)
    {
        town->phone().platform.script.notices = std::move(notices);
        gameManager()->setPonaNoticeInfo();
        town->frames(3);
        // Takes away the commands given so far, so that commanded() sees only what the notices
        // cause.
        town->commands();
        gameManager()->checkNoticeEvent();
        town->step(0.5f);
    }
    bool commanded(const std::string& start)
    {
        // Asking also uses up the commands: a second question hears only of those given since the
        // first.
        return std::ranges::any_of(town->commands(), [&](auto& line) { return line.starts_with(start); });
    }
};

TEST_F(Events, ANewDayOpensStampNoticeGiftAndMessagesInTurn)
{
    town.set("lv", 4);
    startLater(86400);
    int gold = dataManager()->getUserGold(), hearts = dataManager()->getUserHeart();
    // The button is hit twice in quick succession, and the count below shows that only one claim
    // was sent.
    town->tap("dailyEvent_summerTime_btnGet_D");
    press("dailyEvent_summerTime_btnGet_D", 1);
    EXPECT_EQ(sent("setattendcalendar"), 1);
    press("getItem_btnOk_D", 1);

    EXPECT_TRUE(town->shows("1/3"));
    press("notice_btnArrR_D");
    press("notice_chkBox_D");
    press("notice_btnClose_D", 1.5f);

    for (auto [day, opacity] : {std::pair{1, 255}, {3, 0}})  // a past day and a later one; today's blinks
        EXPECT_EQ(town->find(formatText("dailyGift_labelBg_%d", day))->getOpacity(), opacity) << day;
    press("dailyGift_btnGet_D");
    press("notifSelect_btnOk_D", 1);
    press("getItem_btnOk_D", 1);
    press("notifNpc_btnOk_D");
    EXPECT_TRUE(uiManager()->isOpen(Window::MessageCenter));

    // A restart a minute later stays within the day, so no greeting may return. It also loads gold
    // and hearts again, which shows that the gifts were really paid and not just displayed.
    startLater(60);
    EXPECT_EQ(dataManager()->getUserGold(), gold + 100);
    EXPECT_EQ(dataManager()->getUserHeart(), hearts + 5);  // the gift of the second day
    for (Window greeting : {Window::AttendEvent, Window::GlobalNotice, Window::DailyBonus})
        EXPECT_FALSE(uiManager()->isOpen(greeting));
}

// In New York, both evenings lie in the same day of Greenwich.
TEST_F(Events, DaysAndWeeksBeginAtThePlayersMidnight)
{
    town.set("lv", 5);
    startLater(86400);
    greet();
    setenv("TZ", "EST5", 1);
    // The hours add up, so the second return is 23 hours after the first. Both fit into one day of
    // Greenwich only if the first falls into its first hour: 00:30 and 23:30 there are 19:30 and,
    // on the next evening, 18:30 at five hours behind. Days counted in Greenwich would therefore
    // give the opposite answer both times.
    for (auto [hours, isNewDay] : {std::pair{12.5, false}, {23.0, true}}) {
        returnAfter(int64_t(hours * 3600));
        EXPECT_EQ(uiManager()->isOpen(Window::AttendEvent), isNewDay)
            << Clock::local(Clock::now().seconds, "%A %H:%M");
    }
    EXPECT_EQ(Clock::local(questManager()->getFirstWeekQuest()->getExpireTime(), "%A %H:%M"), "Monday 00:00");
}

TEST_F(Events, AfterALostReplyTheGameLoadsTheRewardOfTodaysStamp)
{
    startLater(86400);
    int gold = dataManager()->getUserGold();
    // The claim still reaches the server and only the answer is lost. The 100 gold is thus in the
    // account already, and the player sees it after the new login.
    town->phone().platform.script.repliesToLose = 1;
    press("dailyEvent_summerTime_btnGet_D", 1);
    EXPECT_TRUE(town->shows(dataManager()->getDefineString(StartText::kNoConnection)));
    press("notifNpc_btnOk_D", 5);
    press("StartHold_btnStart_D", 10);
    EXPECT_EQ(dataManager()->getUserGold(), gold + 100);
}

TEST_F(Events, TheDailyBoardWaitsFourHoursUnlessTheWeekIsFull)
{
    town.set("lv", 4).restart();
    struct Case {
        int days, shownAgo;
        bool opens;
    };
    // Four hours are 14400 seconds and have to be exceeded: 14401 opens the board, 14400 doesn't.
    // With seven days it opens after 5 seconds, and with no day it stays closed even after 99999.
    for (auto [days, shownAgo, opens] :
         {Case{1, 14401, true}, {1, 14400, false}, {7, 5, true}, {0, 99999, false}}) {
        dataManager()->setDailyCount(std::to_string(days));
        // The server's time comes in milliseconds, the date of the board is kept in seconds.
        dataManager()->setDailyDate(static_cast<int>(dataManager()->getServerTimeByMSec() / 1000 - shownAgo));
        gameManager()->checkDailyGift();
        EXPECT_EQ(uiManager()->isDailyView(), opens) << days << " " << shownAgo;
        // Takes the board away, or the next case would find it open whatever checkDailyGift()
        // decides.
        uiManager()->removeDailyView();
    }
}

TEST_F(Events, AGiftThatWasLeftToGrowIsOfferedAgainOnTheNextReturn)
{
    town.set("lv", 4);
    startLater(86400);
    greet();
    // Closes the board without taking the gift.
    press("C_btnClose_D");
    EXPECT_FALSE(uiManager()->isDailyView());
    returnTomorrow();
    greet();
    EXPECT_TRUE(uiManager()->isDailyView());
}

TEST_F(Events, ANewDayBeginsWhenTheShopOrTheWorkInTheTownIsLeft)
{
    constexpr int kBakery = 402;
    const std::vector<const char*> shop = {"gnv_btnShop_D", "gnv_btnShop_tip_btnShop_D"};
    const struct {
        const char* left;
        std::vector<const char*> open, leave;
    } cases[] = {{"the shop", shop, {"C_btnClose_D"}},
                 {"the edit mode", {"gnv_btnTool_D", "gnv_ex_btnEdit_D"}, {"edit_btnFinish_D"}},
                 {"a bakery that is being placed",
                  {shop[0], shop[1], "Shop_Menu_Tab_02", "Bakery"},
                  {"edit_circleBtnOk_D", "edit_btnFinish_D"}}};
    town.set("lv", 12).set("gold", 99'999);
    startLater(86400);
    for (auto& [left, open, leave] : cases) {
        SCOPED_TRACE(left);
        // Clears up to eight greetings left from the start or from the case before. Each closed
        // window gets a second in which the next one can open, and back is pressed only while
        // there is a window to close.
        for (int greetings = 0; greetings < 8; ++greetings) {
            if (uiManager()->frontWindow() != Window::Count) town->back();
            town->step(1);
        }
        for (const char* button : open) press(button, 1);
        returnTomorrow();
        // The day has changed, but the stamps have to wait until the player has left what was
        // open.
        EXPECT_FALSE(uiManager()->isOpen(Window::AttendEvent));
        for (const char* button : leave) press(button, 1);
        town->step(3);
        EXPECT_TRUE(uiManager()->isOpen(Window::AttendEvent));
    }
    // The bakery was placed before the new day began, and has to be there still once it has.
    EXPECT_TRUE(town.object(kBakery));
}

// A new level that had to wait is announced as soon as the town arrives, when the game also asks for the
// stamps. While the level is shown, another return doesn't load the town anew.
TEST_F(Events, TheStampsFollowANewLevelThatWaitedOvernight)
{
    // The second pass returns again a minute later, while the level is still shown, and must end
    // like the first.
    for (const bool returnsTwice : {false, true}) {
        SCOPED_TRACE(returnsTwice);
        town.set("lv", 4);
        startLater(86400);
        greet();
        raiseLevelBehindAWindow();
        returnTomorrow();
        if (returnsTwice) returnAfter(60);
        ASSERT_EQ(uiManager()->frontWindow(), Window::LevelUp);
        town->back();
        town->step(1);
        // The board comes last: it may open only after the stamp has been taken and the news
        // closed.
        EXPECT_FALSE(uiManager()->isOpen(Window::DailyBonus));
        greet();
        EXPECT_TRUE(uiManager()->isOpen(Window::DailyBonus));
    }
}

// The level's window closes by itself, while the town is still that of the day before.
TEST_F(Events, ANewLevelThatWasLeftOpenOvernightIsFollowedByTheGiftOfTheNewDay)
{
    town.set("lv", 4);
    startLater(86400);
    greet();
    press("C_btnClose_D", 1);
    // Noted before the night. One more at the end proves that the board belongs to the new day and
    // isn't yesterday's untaken gift.
    const int days = dataManager()->getDailyCount();
    uiManager()->levelUpEvent();
    town->step(1);
    returnTomorrow();
    ASSERT_EQ(uiManager()->frontWindow(), Window::LevelUp);
    // Nothing is pressed here, as the window has to go by itself.
    town->step(10);
    greet();
    EXPECT_TRUE(uiManager()->isOpen(Window::DailyBonus));
    EXPECT_EQ(dataManager()->getDailyCount(), days + 1);
}

// The gift was left in the morning.
TEST_F(Events, TheDaysGiftFollowsANewLevelThatWaited)
{
    town.set("lv", 4);
    startLater(86400);
    greet();
    press("C_btnClose_D", 1);
    raiseLevelBehindAWindow();
    // Five hours exceed the four for which the board rests, so the gift is due again without a new
    // day.
    returnAfter(5 * 3600);
    startOffer();
    press("notice_btnClose_D", 1.5f);
    // Each window opens only when the one before has closed. A wrong order ends the test here,
    // because back would otherwise close some other window.
    for (Window window : {Window::LevelUp, Window::LevelUpSale}) {
        ASSERT_EQ(uiManager()->frontWindow(), window);
        town->back();
        town->step(1);
    }
    EXPECT_TRUE(uiManager()->isOpen(Window::DailyBonus));
}

TEST_F(Events, TheDaysGiftFollowsAnOfferThatWasBoughtAndTheRequestForAReview)
{
    constexpr int kLevelOfReview = 15;
    town.set("lv", kLevelOfReview - 1);
    startLater(86400);
    greet();
    press("C_btnClose_D", 1);
    // Gives just the experience that is missing for level 15, so the account reaches the level
    // that the game is about to announce.
    town.account().give("E", dataManager()->getTotalExp(kLevelOfReview) - town.account().has("E"));
    raiseLevelBehindAWindow();
    returnAfter(60);
    dataManager()->setDailyDate(1);  // the offer lasts an hour, and the gift rests for four
    press("notice_btnClose_D", 1.5f);
    town->back();
    town->step(1);
    for (const char* button : {"notifSale_btnBuy_D", "notifSelect_btnOk_D"}) press(button, 1);
    // The request for a review comes between the purchase and the gift, and the board must not
    // open behind it.
    EXPECT_EQ(uiManager()->frontWindow(), Window::Review);
    EXPECT_FALSE(uiManager()->isOpen(Window::DailyBonus));
    town->back();
    town->step(1);
    EXPECT_TRUE(uiManager()->isOpen(Window::DailyBonus));
}

TEST_F(Events, AnOfferDoesNotTakeThePlaceOfTheMessageThatLeadsToALogin)
{
    constexpr int kBakery = 402;
    town.add(kBakery, 20, 20).restart();
    startOffer();
    // The reply to the tap on the bakery gets lost, so the message about it meets the new level
    // and its offer. Once the level is closed, the message must be the one in front, since its
    // button leads back to the start screen.
    town->phone().platform.script.repliesToLose = 1;
    town.tap(town.object(kBakery), 0);
    uiManager()->levelUpEvent();
    town->step(3);
    town->back();
    town->step(1);
    press("notifNpc_btnOk_D", 5);
    EXPECT_TRUE(town->shows("StartHold_btnStart_D"));
}

// The new day begins during a visit that leads to the shop, which opens in place of the stamps.
TEST_F(Events, TheStampsFollowTheShopToWhichAVisitLeads)
{
    startLater(86400);
    greet();
    for (const char* button : {"gnv_btnFriend2_D", "thum_2002_1.jpg"}) press(button, 4);
    // The day changes during the visit without the game going to the background, so coming home is
    // what has to reveal it.
    town->setClock(Clock::now().seconds + 86400);
    for (const char* button : {"gnvFriend_btnStay_D", "gnvFriend_tooltipStay_btnCoupShop_D"})
        press(button, 3);
    EXPECT_FALSE(uiManager()->isOpen(Window::AttendEvent));
    press("C_btnClose_D", 2);
    EXPECT_TRUE(uiManager()->isOpen(Window::AttendEvent));
}

TEST_F(Events, ANewDayBeginsAlsoWhenALateReplyTellsYesterdaysTime)
{
    startLater(86400);
    greet();
    for (const char* button : {"gnv_btnShop_D", "gnv_btnShop_tip_btnShop_D"}) press(button, 1);
    const std::string yesterday = std::to_string(Clock::now().seconds);
    // A reply now takes four seconds and returnTomorrow() ends after three. Yesterday's time is
    // therefore written while replies to the return are still on their way, and the two seconds
    // after it let them arrive.
    town->phone().platform.script.replyDelay = 4;
    returnTomorrow();
    dataManager()->setServerTime(yesterday);
    town->step(2);
    press("C_btnClose_D", 9);
    EXPECT_TRUE(uiManager()->isOpen(Window::AttendEvent));
}

// After the refusal the game logs in again. The player turns away once more before the reply arrives.
TEST_F(Events, ANewDayDoesNotLoadTheTownDuringALogin)
{
    town.tap(town.objectAt(13, 3));
    press("Corn");
    // With two seconds for each reply, the refusal arrives two seconds after the return and the
    // login's answer after four at the earliest. The three seconds of returnTomorrow() end in
    // between, which the empty user ID confirms.
    town->phone().platform.script.replyDelay = 2;
    town->phone().server.refusalsToCome = 1;
    returnTomorrow();
    EXPECT_EQ(town->phone().server.takeRefusals(), std::vector<std::string>{"getRecentData ER003"});
    EXPECT_TRUE(dataManager()->getUserID().empty()) << "the login has ended already";
    town->background();
    town->foreground();
    // Leaves time for the login to end and the town to load. A second load started by the return
    // would show as a loading scene that stays, or as a missing shop button.
    town->step(12);
    EXPECT_FALSE(uiManager()->hasLoadingScene());
    EXPECT_TRUE(town->shows("gnv_btnShop_D"));
}

TEST_F(Events, ADailyClaimWithoutADayOnlyClosesTheBoard)
{
    dataManager()->setDailyCount("7");
    uiManager()->initDailyView();
    town->step(0.6f);
    // The reply reports success but names no day. With nothing to show, the board has to close
    // without the window of received things.
    town->phone().server.replyOnce("getDailygift", R"({"retv":"true","data":{}})");
    press("dailyGift_btnGet_D");
    EXPECT_FALSE(uiManager()->isDailyView());
    EXPECT_FALSE(uiManager()->isOpen(Window::GetItem));
}

TEST_F(Events, NoticesArePagedByDragsAndTheirLinksOpen)
{
    // The second text of each notice is its link. The last one has its scheme in capitals and
    // still has to open, while ftp is refused below.
    showNotices({{"one", "", ""}, {"two", "ftp://nowhere", ""}, {"three", "HTTPS://example.org/", ""}});
    EXPECT_FALSE(town->shows("notice_btnArrL_D"));
    // Two drags reach the last page, and the third must stay there instead of running past the
    // end.
    for (const char* page : {"2/3", "3/3", "3/3"}) {
        town->drag(600, 300, 500, 300, 0.2f);
        town->step(0.4f);
        EXPECT_TRUE(town->shows(page));
    }
    EXPECT_FALSE(town->shows("notice_btnArrR_D"));
    // Opening the link also closes the notices, as the check after next shows.
    town->tap(810, 480);
    EXPECT_TRUE(commanded("open_webview_url \"HTTPS://example.org/\""));
    EXPECT_FALSE(uiManager()->isOpen(Window::GlobalNotice));

    showNotices({{"two", "ftp://nowhere", ""}});
    press("notice_btnLink_D");
    EXPECT_FALSE(commanded("open_webview_url"));
}

TEST(Notices, TheLinkOfAHiddenNoticePageTakesNoTap)
{
    // The place tapped below depends on this size, so the test brings its own town.
    testkit::Town town{{1280, 720}};
    town->phone().platform.script.notices = {{"one", "http://example.org/", ""}, {"two", "", ""}};
    gameManager()->setPonaNoticeInfo();
    town->frames(3);
    gameManager()->checkNoticeEvent();
    town->step(0.5f);
    // The page now in front has no link. Only the first page, moved out of sight, could answer the
    // tap, and that would close the window.
    testkit::press(town.game(), "notice_btnArrR_D");
    town->tap(40, 540);  // in the margin, where the next page is clipped
    EXPECT_TRUE(uiManager()->isOpen(Window::GlobalNotice));
}

TEST_F(Events, APictureWithABadNameNeitherLoadsNorBlocksTheGame)
{
    // The name would lead out of its folder, so no download may be ordered for it. The game shows
    // its waiting sign at first but has to give up within five seconds, or the player couldn't
    // close the window.
    showNotices({{"http://example.org/a.png", "", "../setting"}});
    EXPECT_FALSE(commanded("notice_download"));
    EXPECT_TRUE(uiManager()->getIndicatorView());
    town->step(5);
    EXPECT_FALSE(uiManager()->getIndicatorView());
    press("notice_btnClose_D");
    EXPECT_FALSE(uiManager()->isOpen(Window::GlobalNotice));
}

TEST_F(Events, ADailyGiftThatIsWrittenInTenThousandsShowsWhatIsPaid)
{
    auto day = make<DailyBonusItem>();
    // The sign after the 3 stands for ten thousand, so 3 x 10,000 has to appear as 30,000. Reading
    // only the digits would show 3.
    day->initWithDay(1, false, record({{"type", 2}, {"value", "3만"}}).get());
    uiManager()->getUILayer()->addChild(day);
    day->setPosition(300, 300);
    EXPECT_TRUE(town->shows("30,000"));
}

TEST_F(Events, TheLevelUpWindowShowsWhatIsUnlockedAndClosesByItself)
{
    town.set("lv", 4).restart();
    userState()->updateUserLevel(5, false);
    town->step(0.8f);
    EXPECT_TRUE(town->shows("lvUp_lvNum_5"));
    // The strip that moves lies two levels above the background of an item.
    Node* strip = town->find("lvUp_item_bg")->getParent()->getParent();
    town->drag(700, 500, 500, 500, 0.3f);
    town->step(1);
    // The finger moved only 200 to the left, so anything beyond that is the glide.
    EXPECT_LT(strip->getPosition().x, -200);  // the strip continues to glide after the finger has lifted
    // Pulls 800 to the right, far past the beginning, where the strip has to come to rest at
    // exactly 0.
    town->drag(100, 500, 900, 500, 0.3f);
    town->step(1);
    EXPECT_EQ(strip->getPosition().x, 0);
    // With the drags and steps above, about 10.9 seconds have gone by since the level rose: 0.8 +
    // 1.3 + 1.3 + 7.5.
    town->step(7.5f);
    EXPECT_FALSE(uiManager()->isOpen(Window::LevelUp));
}

TEST_F(Events, EveryLevelUnlocksSomethingToBuy)
{
    constexpr int kExtraField = 0, kCashBonus = 30000;
    town.set("lv", 1);
    dataManager()->setUserLevel("1");
    // The loop has no step of its own: the level is read back from the account once the experience
    // for the next one has been given.
    for (int level = 1; level < dataManager()->getMaxLevel();) {
        // Cash and fields are noted before the level rises, so that the difference can be compared
        // with what the list promises.
        const int64_t cash = town.account().has("C");
        const int fields = dataManager()->getShopEmptyFieldInfo();
        town.account().give("E", dataManager()->getTotalExp(level + 1) - town.account().has("E"));
        level = town.account().purse()->integer("lv");  // the last level but one is skipped
        // The game has to know the new level before it is asked what that level unlocks.
        dataManager()->setUserLevel(std::to_string(level));

        std::map<int, int> opened;
        for (auto& item : all<MapObj>(dataManager()->upgradeItemListByUserLevel()))
            opened[item->getObjID()] = item->getAmount();
        EXPECT_EQ(town.account().has("C"), cash + opened[kCashBonus]) << level;
        EXPECT_EQ(dataManager()->getShopEmptyFieldInfo(), fields + opened[kExtraField]) << level;
        // The two lookups above insert their keys with 0 where the list lacks them, so the map
        // holds at least two entries by now. More than two means that the level unlocks something
        // besides cash and fields.
        EXPECT_GT(opened.size(), 2) << level;
    }
}

}  // namespace
