/*
 * Tests the friends window and what hangs on it: tabs, sorting, deleting, blocking, visits,
 * players' cards and their photos. Some tests change the local server's account and restart so
 * that the game loads it; others set friend lists or single replies themselves to reach cases the
 * account does not give. Both kinds then act mainly by pressing names and buttons on screen. sent
 * returns the requests of one name since it was last asked, so a later check counts only what is
 * new.
 */
#include "Neighbourhood.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Players.h"
#include "data/records/social/FriendItem.h"
#include "data/store/SocialManager.h"
#include "engine/core/Clock.h"
#include "engine/io/Files.h"
#include "game/flow/GameManager.h"
#include "social/friends/FriendCells.h"
#include "ui/lists/kdsAsyncScrollView.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"

namespace {

// Adds reading and ordering of the window's contents to Neighbourhood. Order is judged by
// positions on screen, so both players compared have to be in the list that is shown.
class Friends : public Neighbourhood {
protected:
    // The number in the box that counts the tab's players.
    std::string counted() const { return town->find("friends_count_bg")->getChildren().front()->describe(); }
    // Whether the first player comes before the second. Columns go from left to right, each from top to
    // bottom.
    bool standsBefore(const std::string& first, const std::string& second)
    {
        Point a = pixelOf(first), b = pixelOf(second);
        // Less than one pixel apart in x counts as the same column, where y decides: (100, 300)
        // comes after (100.4, 200), although its x is smaller.
        return std::abs(a.x - b.x) < 1 ? a.y < b.y : a.x < b.x;
    }
    // A page of friends sorted by level, as a server with many players sends it.
    static Ref<Array> crowd(int from, int to)
    {
        auto players = make<Array>();
        // The player numbered to is left out: crowd(40, 45) makes P040 to P044 with levels 460
        // down to 456. Pages that join at the same number therefore neither overlap nor leave a
        // gap.
        for (int i = from; i < to; ++i)
            players->add(record({{"fuid", 5000 + i}, {"fnick", formatText("P%03d", i)}, {"flv", 500 - i}}));
        return players;
    }
    void openCardOfFollower(const std::string& nick)
    {
        openFriends();
        press("friends_Menu_Tab_03");
        pressFriend(nick);
    }
};

TEST_F(Friends, EachFriendsTabHasItsOwnPlayersCountAndButtons)
{
    town.account().list("favorites")->add("2003");
    town.restart();
    openFriends();
    const struct {
        const char *tab, *count, *player;
        bool sorts, edits, refreshes;
    } tabs[] = {
        {"friends_Menu_Tab_02", "1", "Yuki", true, false, false},
        {"friends_Menu_Tab_03", "4", "Greta", false, false, false},
        {"friends_Menu_Tab_04", "3", "Pablo", false, false, true},
        {"friends_Menu_Tab_01", "8", "Marta", true, true, false},
    };
    // Tab 01 is pressed last, so the window still shows the friends when their faces are counted
    // below. With 8 friends, 10 - 8 = 2 are missing for the gift.
    for (auto& one : tabs) {
        SCOPED_TRACE(one.tab);
        press(one.tab);
        EXPECT_EQ(counted(), one.count);
        EXPECT_TRUE(town->shows(one.player));
        EXPECT_EQ(town->shows("friends_btnCate_D"), one.sorts);
        EXPECT_EQ(town->shows("friends_btnEditOff_D"), one.edits);
        EXPECT_EQ(town->shows("friends_btnQuestion_D"), one.edits);
        EXPECT_EQ(town->shows("friends_btnRefresh_D"), one.refreshes);
    }
    EXPECT_EQ(all("/thum_200").size(), 8u) << "every friend has a face";
    EXPECT_TRUE(town->shows("2")) << "friends until the gift for ten";
}

TEST_F(Friends, VisitorsAreRequestedOnceAndRefreshedOncePerOpening)
{
    openFriends();
    for (const char* tab : {"friends_Menu_Tab_04", "friends_Menu_Tab_01", "friends_Menu_Tab_04"}) press(tab);
    EXPECT_EQ(sent("getRecentVisitors").size(), 1u);
    // The button changes from _D to _X after one use, so the second press must send nothing.
    // Closing and opening the window makes it _D again.
    press("friends_btnRefresh_D");
    press("friends_btnRefresh_X");
    EXPECT_EQ(sent("getRecentVisitors").size(), 1u);
    press("C_btnClose_D");
    EXPECT_FALSE(town->shows("friends_title"));
    openFriends();
    press("friends_btnRefresh_D");
    EXPECT_EQ(sent("getRecentVisitors").size(), 1u);
}

TEST_F(Friends, YesterdaysVisitorsAreNotListedAsTodays)
{
    openFriends();
    press("friends_Menu_Tab_04");
    press("C_btnClose_D");
    town->background();
    town->setClock(Clock::now().seconds + 86400);
    town->foreground();
    town->step(3);
    // Closes the windows that greet the player on the new day, up to eight of them; Window::Count
    // means that none is open.
    for (int greetings = 0; greetings < 8; ++greetings) {
        if (uiManager()->frontWindow() != Window::Count) town->back();
        town->step(1);
    }
    // This is the request from the first look at the tab. Coming back a day later must not send
    // another before the window is opened.
    EXPECT_EQ(sent("getRecentVisitors").size(), 1u);
    openFriends();  // on the same tab
    EXPECT_EQ(sent("getRecentVisitors").size(), 1u);
    press("C_btnClose_D");
    town->setClock(Clock::now().seconds + 86400);
    openFriends();
    EXPECT_EQ(sent("getRecentVisitors").size(), 1u) << "who plays past midnight sees the new day's visitors";
}

TEST_F(Friends, VisitorsAreRequestedAgainAfterANewLogin)
{
    auto& script = town->phone().platform.script;
    openFriends();
    press("friends_Menu_Tab_04");
    press("C_btnClose_D");
    // With a delay of 9 seconds the reply is not there when the window opens, and the count has to
    // be 0, not the number from before the login. The delay is set only after the login's 8
    // seconds, so the login itself is not held up.
    for (bool replyArrives : {false, true}) {
        gameManager()->kakaoAuthWithType(LoginReason::kStart);
        town->step(8);
        script.replyDelay = replyArrives ? 0 : 9;
        openFriends();  // on the same tab
        EXPECT_EQ(counted(), replyArrives ? "3" : "0");
        press("C_btnClose_D");
        script.replyDelay = 0;
    }
}

TEST_F(Friends, EachFriendsTabKeepsItsSortOrder)
{
    // Puts both players on the favourites tab as well, so that the same pair can be compared there
    // at the end.
    for (const char* id : {"2001", "2008"}) town.account().list("favorites")->add(id);
    town.restart();
    openFriends();
    EXPECT_TRUE(standsBefore("Ben", "Marta"));
    press("friends_btnCate_D");
    press("friends_title");  // a tap beside the buttons changes nothing
    EXPECT_FALSE(town->shows("friends_CateItem_bg"));
    press("friends_btnCate_D");
    press("friends_cateItem_btnFriend_D");
    EXPECT_TRUE(standsBefore("Marta", "Ben")) << "she has the player as a friend too";

    town.restart();
    openFriends();
    EXPECT_TRUE(standsBefore("Marta", "Ben"));
    press("friends_Menu_Tab_02");
    EXPECT_TRUE(standsBefore("Ben", "Marta"));
}

TEST_F(Friends, APanelClosedWithItsWindowSwallowsNoTouches)
{
    for (const char* button : {"friends_btnCate_D", "friends_btnQuestion_D"}) {
        openFriends();
        press(button);
        // The window is closed by a call while its panel is still open. If the panel went on
        // taking touches, the presses of the next round, or the opening after the loop, could not
        // get through.
        uiManager()->closeSocialView(true);
        town->step(kSettles);
        ASSERT_FALSE(town->shows("friends_title"));
    }
    openFriends();
    EXPECT_TRUE(town->shows("friends_title"));
}

TEST_F(Friends, ATapOnAFriendVisitsAndMarksThem)
{
    openFriends();
    pressFriend("Tom");
    town->step(4);
    EXPECT_EQ(dataManager()->getFUID(), "2002");
    EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kFriendTown);
    press("gnvFriend_btnFriend_D");
    ASSERT_EQ(all("friends_item_now").size(), 1u);
    pressFriend("Tom");
    EXPECT_FALSE(town->shows("friends_title"));
    // One visit for two presses: pressing the friend whose town is already shown just closes the
    // window.
    EXPECT_EQ(sent("visitFriend").size(), 1u) << "that town is shown already";

    press("gnvFriend_btnFriend_D");
    pressFriend(localeText(Text::kOldNeighbour));
    town->step(4);
    EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kNeighbourTown);
    EXPECT_TRUE(sent("visitFriend").empty());
}

TEST_F(Friends, FriendsAreDeletedInEditModeAfterAQuestion)
{
    openFriends();
    press("friends_btnEditOff_D");
    EXPECT_EQ(all("diary_guest_btnDel_D").size(), 8u);
    pressFriend(localeText(Text::kOldNeighbour));
    EXPECT_FALSE(town->shows(localeText(Text::kRemoveThis)));
    pressFriend("Tom");
    cancel();
    EXPECT_EQ(counted(), "8");
    pressFriend("Marta");
    uiManager()->updateSocialViewAll();  // a reply rebuilds the list while the question is open
    confirm();
    EXPECT_EQ(counted(), "7");
    // Seven buttons also show that the rebuilt list is still in edit mode.
    EXPECT_EQ(all("diary_guest_btnDel_D").size(), 7u);

    town.restart();
    openFriends();
    EXPECT_FALSE(town->shows("Marta"));
    press("friends_Menu_Tab_03");
    EXPECT_TRUE(town->shows("Marta")) << "she still follows";
}

TEST_F(Friends, NothingOfTheLastOpeningRemains)
{
    openFriends();
    // Leaves a used refresh button, edit mode and an open sort panel behind, then sends the game
    // to the background without closing the window. The next opening must show none of them.
    press("friends_Menu_Tab_04");
    press("friends_btnRefresh_D");
    press("friends_Menu_Tab_01");
    press("friends_btnEditOff_D");
    press("friends_btnCate_D");
    town->background();
    town->foreground();
    town->step(5);
    openFriends();
    EXPECT_FALSE(town->shows("friends_CateItem_bg"));
    EXPECT_TRUE(all("diary_guest_btnDel_D").empty());
    press("friends_Menu_Tab_04");
    EXPECT_FALSE(town->shows("friends_btnRefresh_X"));
}

TEST_F(Friends, ThePartnerHasAColumnThatShowsTheTimeLeft)
{
    const int64_t end = Clock::now().seconds + 125;
    auto couple = record({{"couple", record({{"fuid", 2002}, {"expireTm", end}, {"todayHeartCnt", 7}})}});
    dataManager()->setCoupleData(couple);
    openFriends();
    EXPECT_EQ(all("Tom").size(), 1u);
    EXPECT_TRUE(standsBefore("Tom", "Ben"));
    EXPECT_GT(pixelOf("Ben").x, pixelOf("Tom").x + 100);
    EXPECT_LT(pixelOf("Ben").y, pixelOf("Sofia").y);
    // The seconds add up: about 125 are left at first, about 55 after 70 more, and after another
    // 60 the end has passed.
    for (auto& [seconds, text] :
         {std::pair{0, localeText(Text::kMinutes, 2) + "\n " + localeText(Text::kTimeLeftEnding)},
          {70, localeText(Text::kLessThanAMinute) + "\n " + localeText(Text::kTimeLeftEnding)},
          {60, localeText(Text::kNoTimeLeft)}}) {
        town->setClock(Clock::now().seconds + seconds);
        town->step(1);
        EXPECT_TRUE(town->shows(text)) << text;
    }
}

TEST_F(Friends, PullingPastTheEndLoadsMoreFriendsAndKeepsTheScrollPosition)
{
    openFriends();
    // 40 of 45 friends are loaded, and the next request has to ask for page 3, which fits pages of
    // 20. P039 still in view after the reply shows that the list did not jump back to its start.
    // The second pull then reaches P044 with nothing left to ask for.
    auto loaded = crowd(0, 40);
    dataManager()->setFriendList(loaded, 45, true);
    uiManager()->updateSocialViewAll();
    replyOnce("getFriends", record({{"friendsInfo", crowd(40, 45)}}));
    auto pull = [&] {
        for (int i = 0; i < 4; ++i) town->drag(1200, 500, 100, 500, 0.5f);
        town->step(3);
    };
    pull();
    auto pages = sent("getFriends");
    ASSERT_EQ(pages.size(), 1u);
    EXPECT_EQ(pages[0]->text("pg"), "3");
    EXPECT_TRUE(town->shows("P039"));
    pull();
    EXPECT_TRUE(town->shows("P044"));
    EXPECT_TRUE(sent("getFriends").empty());
}

TEST_F(Friends, ABlockedFriendIsHiddenUntilUnblocked)
{
    openInvites();
    press("invite_tabNick_Off");
    press("inviteNick_searchField_bg");
    town->type("Tom\n");
    town->step(kSettles);
    EXPECT_TRUE(town->shows("invite_item_added"));
    town->back();
    press("friends_Menu_Tab_03");
    pressFriend("Mei");
    EXPECT_TRUE(town->shows("Pumpkins for everyone!"));
    EXPECT_EQ(all("cache/2009_1.jpg").size(), 1u) << "the photo in its full size";
    press("quickProfile_btnBlock_D");
    confirm();
    EXPECT_FALSE(town->shows("Mei"));
    // Tom is a friend and Mei only a follower, so blocking both lowers the count of friends by
    // one, from 8 to 7.
    socialManager()->getFriendMiniProfile("2002");
    town->step(kSettles);
    press("quickProfile_btnBlock_D");
    confirm();
    press("friends_Menu_Tab_01");
    EXPECT_EQ(counted(), "7");

    town.restart();
    pressInTown("gnv_btnTool_D");
    press("gnv_ex_btnOp_D");
    press("option_btnblock_D");
    for (const char* nick : {"Tom", "Mei"}) {
        pressBeside(nick, {150, 0});
        EXPECT_TRUE(town->shows(localeText(Text::kUnblockPlayer, nick)));
        confirm();
        EXPECT_TRUE(town->shows("quickProfile_btnAdd_D"));
        press("C_btnClose_D");
        EXPECT_FALSE(town->shows(nick));
    }
    EXPECT_TRUE(town->shows("block_friend_lableDef"));
}

TEST_F(Friends, APlayersCardOffersOnlyWhatItsFlagsAllow)
{
    const struct {
        const char *profile, *shown, *pressed;
        std::string answer;
        size_t adds;
    } cases[] = {
        {R"({"age":"100"})", "Age 100", "quickProfile_btnAdd_D", "", 1},
        {R"({"age":"101","isFriend":"N","blockMe":"Y"})", "??", "quickProfile_btnAdd_D",
         localeText(Text::kBlockedByPlayer), 0},
        {R"({"blocking":"Y"})", "quickProfile_iconAlert", "quickProfile_btnAdd_D",
         localeText(Text::kBefriendBlockedPlayer), 0},
        {R"({"isFriend":"Y","grade_end":"99999999999","nick":"Zed"})", "diary_vip", "quickProfile_btnBlock_D",
         localeText(Text::kBlockPlayer, "Zed"), 0},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(one.profile);
        replyOnce("getFriendMiniProfile", JsonUtil::parse(one.profile));
        socialManager()->getFriendMiniProfile("2014");
        town->step(kSettles);
        EXPECT_TRUE(town->shows(one.shown));
        press(one.pressed);
        EXPECT_EQ(sent("addFriend2").size(), one.adds);
        if (one.answer.empty()) continue;
        EXPECT_TRUE(town->shows(one.answer));
        town->back();
    }
}

TEST_F(Friends, VisitingFromACardLeavesNoWindowBehind)
{
    town.account().list("followers")->add("2002");
    town.restart();
    openCardOfFollower("Tom");
    press("quickProfile_btnVisit_D");
    town->step(4);
    EXPECT_EQ(dataManager()->getFUID(), "2002");
    EXPECT_FALSE(town->shows("quickProfile_bg") || town->shows("friends_title"));
    EXPECT_TRUE(uiManager()->isTownTouchable());
}

TEST_F(Friends, AFailedFriendListOpensNoWindowDuringAVisit)
{
    visit("Tom");
    replyOnce("getAllFriends", record({{"errcode", "ER003"}}), false);
    // The raised count no longer matches the friends held. The check for getAllFriends below makes
    // sure that a request was really sent; without it the missing window would prove nothing.
    dataManager()->setFriendsCount(dataManager()->getFriendCount() + 1);
    socialManager()->requestAllFriends(false);
    town->step(1);
    EXPECT_TRUE(town.asked("getAllFriends"));
    EXPECT_FALSE(uiManager()->isShown(Window::Social));
}

TEST_F(Friends, AnInvalidPhotoLeavesThePlaceholder)
{
    const std::string server = LocalGameServer::kAddress;
    town->writeFile("server/bad_1.jpg", "\xFF\xD8 and no more");
    // writeFile creates an empty file and returns its path, where save then writes the large
    // photo. It is the only one of the five names below that must replace the placeholder.
    ASSERT_TRUE(make<Image>(4000, 3000)->save(town->writeFile("server/huge_1.jpg", "")));
    for (auto [name, isShown] : {std::pair{"/thum_missing_1.jpg", false},
                                 {"/thum_bad_1.jpg", false},
                                 {"/2002_1.jpg", false},
                                 {"/thum_2002_1.png", false},
                                 {"/thum_huge_1.jpg", true}}) {
        SCOPED_TRACE(name);
        auto photo = record({{"isSelect", true}, {"url", server + name}});
        replyOnce("getFriendMiniProfile", record({{"pics", listOf({photo})}}));
        socialManager()->getFriendMiniProfile("2002");
        town->step(kSettles);
        EXPECT_EQ(all("social_thumb_none", town->find("quickProfile_bg")).empty(), isShown);
    }
    // A broken file must not stay in the cache, where a later load could find it.
    EXPECT_FALSE(Files::shared().exists(dataManager()->getCacheFilePath("bad_1.jpg")));
}

TEST_F(Friends, ABlockedPlayerWhoHasBecomeAFriendMeanwhileLeavesTheList)
{
    const int friends = dataManager()->getFriendCount();
    // Blocks Tom while the game still counts him as a friend. The game's count and the server's
    // list both have to go down by exactly one.
    socialManager()->setBlock("2002", "add", false, false, false);
    town->step(kSettles);
    EXPECT_EQ(dataManager()->getFriendCount(), friends - 1);
    EXPECT_EQ(town.account().list("friends")->count(), friends - 1);
}

TEST_F(Friends, ACellOutsideOfAListLoadsItsPhotosWhenAsked)
{
    const Ref<Array> friends = dataManager()->getFriendsInfo();
    auto cell = make<SocialFriendsItem>();
    // The cell holds two friends and loads no photo by itself here: there are 0 at first, 1 after
    // the upper one is asked for and 2 after the lower.
    cell->setIteminfo(friends->at<FriendItem>(0), friends->at<FriendItem>(1));
    uiManager()->addUIChild(cell, 200);
    town->step(kSettles);
    EXPECT_EQ(all("thum_", cell).size(), 0u);
    cell->avatarUpImage();
    town->step(kSettles);
    EXPECT_EQ(all("thum_", cell).size(), 1u);
    cell->avatarDnImage();
    town->step(kSettles);
    EXPECT_EQ(all("thum_", cell).size(), 2u);
}

TEST_F(Friends, LongTextsOfOtherPlayersStayInTheirPlace)
{
    std::string thai;
    for (int i = 0; i < 10'000; ++i) thai += "ก";
    // Empty, very long, full of format signs, invalid as UTF-8, and 99 line breaks. The Thai
    // letter takes three bytes, so a cut that counts bytes could split one.
    const std::string texts[] = {"",        thai,        std::string(10'000, 'W'),
                                 "%s%n|,😀", "\xFF\xC3(", std::string(99, '\n')};
    for (auto& text : texts) {
        auto player = listOf({record({{"fuid", 7}, {"fnick", text}})});
        dataManager()->setFriendList(player, 1, true);
        uiManager()->openSocialView();
        auto profile = record({{"nick", text}, {"today", text}, {"age", text}, {"lv", text}});
        uiManager()->openFriendInfoView(profile, "7");
        town->step(kSettles);
        for (const char* holder : {"quickProfile_bg", "friends_item_bgVisit"}) {
            for (Node* node : all("", town->find(holder))) {
                if (auto* label = as<Label>(node)) {
                    EXPECT_LE(label->getContentSize().height, 200) << label->getString().substr(0, 20);
                }
            }
        }
    }
    // The 8 Thai letters are 24 bytes and keep size 16, while the 9 Latin letters are 9 bytes and
    // drop to 14. Counting bytes would shrink the Thai name as well.
    dataManager()->setFriendList(
        listOf({record({{"fuid", 7}, {"fnick", "กขคงจฉชซ"}}), record({{"fuid", 8}, {"fnick", "abcdefghi"}})})
            .get(),
        2, true);
    uiManager()->updateSocialViewAll();
    EXPECT_EQ(as<Label>(town->find("กขคงจฉชซ"))->getStyle().size, 16) << "characters count, not bytes";
    EXPECT_EQ(as<Label>(town->find("abcdefghi"))->getStyle().size, 14);
}

TEST_F(Friends, AVisitorsPhotoOpensTheirCardButNotThePlayersOwn)
{
    auto visitors = listOf({record({{"fuid", dataManager()->getUserID()}}), record({{"fuid", 2002}})});
    addList<kdsAsyncScrollView>(uiManager()->getUILayer(), {200, 200, 400, 150}, 1, visitors, kProfileCell,
                                E_SCROLL_DIR::Horizontal, false, -128);
    town->step(kSettles);
    const auto faces = all("myProfile_item_upUserThumb");
    ASSERT_EQ(faces.size(), 2u);
    for (Node* face : faces) {
        Point at = face->convertToWorldSpace({50, 50});
        // World y grows upwards and touch y downwards on a screen 720 high, so a face at y 250 is
        // tapped at 470.
        town->tap(at.x, 720 - at.y);
        town->step(kSettles);
    }
    auto asked = sent("getFriendMiniProfile");
    ASSERT_EQ(asked.size(), 1u);
    EXPECT_EQ(asked[0]->text("fuid"), "2002");
}

TEST_F(Friends, OpeningTheFriendsWindowFiftyTimesLeaksNoObjects)
{
    auto openAndClose = [&] {
        openFriends();
        town->back();
        town->step(0.1f);
    };
    // A first round before counting creates whatever is made once and kept, so that only objects
    // added by further rounds raise the number.
    openAndClose();
    const long living = Object::living();
    for (int i = 0; i < 50; ++i) openAndClose();
    EXPECT_LE(Object::living(), living);
}

}  // namespace
