/*
 * Opens the player's own profile page and those of friends, and checks the page, the scripted
 * server's account and the requests against each other. Most tests go through openOwnPage() or
 * openWith(), which feeds the page a made-up reply, and then press buttons by picture name or
 * text. A restart in the middle of a test shows that a change was really kept. sent() gives the
 * requests of one command, so a test can also prove that nothing was sent.
 */
#include "Neighbourhood.h"
#include "data/codes/texts/Players.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "kit/Possessions.h"
#include "ui/screens/UIManager.h"

namespace {

class Profiles : public Neighbourhood {
protected:
    // The first press opens the choice between camera and album, the second picks one. The steps
    // leave time for the upload and for the page to open again with the new photo.
    void takePhoto(const std::string& button, const std::string& source)
    {
        press(button);
        press(source);
        town->step(4);
    }

    // The profile is asked for when the page opens, so the old page is closed and the reply queued
    // before that. A reply queued later would miss it.
    void openWith(const std::string& json)
    {
        uiManager()->closeMyProfileView();
        replyOnce("getMyProfile", JsonUtil::parse(json));
        openOwnPage();
    }

    // A friend's page opens from the level badge in the friend's own town, so the visit comes
    // first.
    void openPageOf(const std::string& nick)
    {
        visit(nick);
        press("gnv_friendsLv_bg");
    }
};

}  // namespace

TEST_F(Profiles, GreetingGenderAndBirthAreChangedAndStay)
{
    // A month and day other than the first of January show below that turning the year leaves them
    // alone.
    town.account().user()->set("birth", "20010203");
    openOwnPage();
    typeInto("diary_profile_btnTodayMent", "");
    EXPECT_TRUE(sent("setProfile").empty()) << "nothing has changed";
    typeInto("diary_profile_btnTodayMent", "Rain, ไร่ | %s%n");
    // The text has 16 characters, with the Thai tone mark counted by itself; 16 and the 44 left
    // make 60.
    EXPECT_TRUE(town->shows("44"));

    press("diary_profile_btnUif");
    press("startProfile_btnGenderMale");
    // How far the wheel turns isn't fixed here, so the new year is read back from the account and
    // only has to be later than 2001.
    town->drag(540, 520, 540, 400, 2);
    town->step(2);
    press("startProfile_modify_btnOk");
    EXPECT_FALSE(town->shows("startProfile_modify_bg"));
    EXPECT_TRUE(town->shows("social_icon_1"));
    const int year = toInt(town.account().user()->text("birth").substr(0, 4));
    EXPECT_GT(year, 2001);
    EXPECT_EQ(town.account().user()->text("birth").substr(4), "0203");
    // The age is counted from 2024, the year of the game's clock in this test: a birth in 2004
    // would show 20.
    EXPECT_TRUE(town->shows(localeText(Text::kAge, 2024 - year)));
    town->back();
    EXPECT_TRUE(uiManager()->isTownTouchable());

    // After a restart the page can't show values left in memory.
    town.restart();
    openOwnPage();
    EXPECT_TRUE(town->shows("Rain, ไร่ | %s%n"));
    EXPECT_TRUE(town->shows("social_icon_1"));
    EXPECT_TRUE(town->shows(localeText(Text::kAge, 2024 - year)));
    // The new words are added to the greeting, so the request has to carry both parts,
    // URL-encoded, with the backslashes kept.
    typeInto("diary_profile_btnTodayMent", R"( \"hi\")");
    EXPECT_EQ(sent("setProfile").at(0)->text("today"), URLEncoding(R"(Rain, ไร่ | %s%n \"hi\")"));
}

TEST_F(Profiles, ATypedGreetingIsSavedWhenThePlayerGoesOnAndDroppedByTheBackKey)
{
    // Leaves out the line break, so the input is still open when the next button is pressed.
    auto type = [&](const char* text) {
        press("diary_profile_btnTodayMent");
        town->type(text);
    };
    openOwnPage();
    type("One");
    // Changing the tab and closing the page both have to save the open input. The back key in the
    // last part has to drop it, so ", three" never appears.
    press("diary_tabGuestbook_Off");
    press("diary_tabMyprofile_Off");
    EXPECT_TRUE(town->shows("One"));
    type(", two");
    press("C_btnClose");
    openOwnPage();
    EXPECT_TRUE(town->shows("One, two"));
    type(", three");
    town->back();
    press("C_btnClose");
    openOwnPage();
    EXPECT_TRUE(town->shows("One, two"));
    EXPECT_FALSE(town->shows("three"));
}

TEST_F(Profiles, TheProfileEditorOpensAtTheStoredBirthday)
{
    // Confirming without turning a wheel must not change the birthday. A missing one becomes
    // 20010101, while the zeros of a hidden one stay zeros.
    for (auto [kept, saved] : {std::pair{"19440131", "19440131"},
                               {"20241201", "20241201"},
                               {"", "20010101"},
                               {"00000000", "00000000"}}) {
        openWith(formatText(R"({"nick":"Jo","sex":"N","birth":"%s"})", kept));
        press("diary_profile_btnUif");
        press("startProfile_modify_btnOk");
        auto request = sent("setProfile").at(0);
        EXPECT_EQ(request->text("birth"), saved);
        // The profile came with "N", and confirming the editor stores "F".
        EXPECT_EQ(request->text("sex"), "F");
    }
}

TEST_F(Profiles, PhotosAreTakenChosenReplacedAndDeleted)
{
    openOwnPage();
    takePhoto("myProfile_btnPhotoUp", "profileEdit_btnPhoto");
    ASSERT_TRUE(town->shows("diary_titleMy")) << town->tree();
    takePhoto("myProfile_btnPhotoUp", "profileEdit_btnAlbum");
    EXPECT_EQ(all("diary_profile_item_upMyThumb").size(), 2u);
    const std::string first = town.account().user()->text("pic");

    press("diary_profile_lableSelect");
    EXPECT_TRUE(town->shows("1/2"));
    // The main photo can't be removed. The test therefore makes the second photo the main one,
    // goes back to the first and removes that.
    EXPECT_FALSE(town->shows(localeText(Text::kPhotoRemove))) << "the main photo stays";
    press("ProfileView_arrRight");
    press(localeText(Text::kPhotoMakeProfilePicture));
    press("ProfileView_arrLeft");
    press(localeText(Text::kPhotoRemove));
    EXPECT_TRUE(town->shows("1/1"));
    // The name is the common beginning of both arrows, so neither may be left when there is just
    // one photo.
    EXPECT_FALSE(town->shows("ProfileView_arr"));
    town->back();
    town->step(2);
    EXPECT_EQ(all("diary_profile_item_upMyThumb").size(), 1u);

    press("diary_profile_lableSelect");
    takePhoto(localeText(Text::kPhotoChange), "profileEdit_btnPhoto");
    press("C_btnClose");
    // Taking a photo changes the menu mode; closing the page has to give the town back to the
    // player.
    EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kTown);
    EXPECT_TRUE(uiManager()->isTownTouchable());
    const std::string second = town.account().user()->text("pic");
    EXPECT_NE(second, first);
    EXPECT_TRUE(town->shows(second)) << "in the HUD";
    town.restart();
    town->step(1);
    EXPECT_TRUE(town->shows(second));
}

TEST_F(Profiles, ThePhotoModeEndsWhenThePageDoesNotOpenAgain)
{
    openOwnPage();
    // Queued once the page is open, so that the empty reply meets the reload after the photo and
    // not the first opening.
    town->phone().server.replyOnce("getMyProfile", "");
    takePhoto("myProfile_btnPhotoUp", "profileEdit_btnPhoto");
    press("notifNpc_btnOk_D");
    EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kTown);
}

TEST_F(Profiles, ADoubleTapDeletesOnePhotoAndANewPhotoReplacesIt)
{
    openOwnPage();
    for (int i = 0; i < 3; ++i) takePhoto("myProfile_btnPhotoUp", "profileEdit_btnPhoto");
    press("diary_profile_lableSelect");
    press("ProfileView_arrRight");
    // tap() is used without a pause, so the second tap lands before the first deletion is done. Of
    // three photos two have to remain, not one.
    for (int i = 0; i < 2; ++i) town->tap(localeText(Text::kPhotoRemove));
    town->step(2);
    EXPECT_TRUE(town->shows("1/2"));
    EXPECT_EQ(town.account().part("photos")->count(), 2);

    // The address of a photo only names its slot, so a new photo has the same address.
    const std::string file = town.account().id() + "_6.jpg";
    auto shownSize = [&] { return town->find(file)->getContentSize(); };
    ASSERT_TRUE(town->shows(file));
    const Size before = shownSize();
    // Puts a picture 8 wider under the same name on the server. Paging away and back has to load
    // it again, since a copy kept by address would still have the old width.
    make<Image>(int(before.width) + 8, int(before.height))->save(town->folder() + "server/" + file);
    press("ProfileView_arrRight");
    press("ProfileView_arrLeft");
    EXPECT_EQ(shownSize().width, before.width + 8);
    EXPECT_EQ(all(file).size(), 1u) << "black surrounds the photo";
}

TEST_F(Profiles, ADeletedPhotoIsGoneBeforeTheServerReplies)
{
    openOwnPage();
    for (int i = 0; i < 2; ++i) takePhoto("myProfile_btnPhotoUp", "profileEdit_btnPhoto");
    press("diary_profile_lableSelect");
    press("ProfileView_arrRight");
    // Set after the uploads, which would otherwise be delayed too. The checks below are done
    // before the reply to the deletion can come.
    town->phone().platform.script.replyDelay = 5;
    press(localeText(Text::kPhotoRemove));
    press(localeText(Text::kPhotoBack));
    town->step(1);
    EXPECT_EQ(all("diary_profile_item_upMyThumb").size(), 1u);
}

TEST_F(Profiles, APhotoFillsTheWidthOfItsSlotAndOnlyItsHeightIsCut)
{
    // The width becomes 130 in both cases. 400 x 100 is scaled by 0.325 and is 32.5 high; 100 x
    // 400 is scaled by 1.3 and would be 520 high, so it is cut to 124.
    for (auto [width, height, shown] : {std::tuple(400, 100, Size{130, 32.5f}), {100, 400, {130, 124}}}) {
        make<Image>(width, height)->save(town->folder() + "server/thum_9_2.jpg");
        openWith(formatText(R"({"pics":[{"index":"2","url":"%s"}]})", LocalGameServer::photoAddress(9, 2)));
        town->step(1);
        const Node* photo = town->find("thum_9_2.jpg");
        ASSERT_TRUE(photo);
        // The content size is in the photo's own units, so it is multiplied by the scale to get
        // the size in the slot.
        const Size size = photo->getContentSize() * photo->getScale();
        EXPECT_NEAR(size.width, shown.width, 0.5f);
        EXPECT_NEAR(size.height, shown.height, 0.5f);
    }
}

TEST_F(Profiles, PhotosThatFailToDownloadKeepTheirButtons)
{
    town->writeFile("server/thum_9_2.jpg", "no picture");
    // Three ways to have no picture: no address, a file that isn't an image, and a useless
    // address. Two photos claim to be the main one, and the greeting is missing. All six slots
    // must still offer their upload button.
    openWith(formatText(
        R"({"age":"101","pics":[{"index":"1","isSelect":"Y"},{"index":"2","url":"%s"},{"index":"3","url":"x","isSelect":"Y"}]})",
        LocalGameServer::photoAddress(9, 2)));
    town->step(1);
    EXPECT_EQ(all("myProfile_btnPhotoUp_D").size(), 6u);
    // The age of 101 is shown as question marks.
    EXPECT_TRUE(town->shows("??"));
    EXPECT_TRUE(town->shows("diary_lableTodayDef"));
    press("myProfile_btnPhotoUp");
    town->back();
    EXPECT_FALSE(town->shows("profileEdit_itemBg"));
    press("C_btnClose");
    EXPECT_FALSE(town->shows("diary_titleMy"));
}

TEST_F(Profiles, VisitorsAreLoadedPageByPageUntilAShortPage)
{
    openOwnPage();
    pullForMore({1200, 640}, {300, 640});
    auto asked = sent("getMoreVisitors");
    ASSERT_EQ(asked.size(), 1u);
    // The first page came with the profile, so the first pull asks for page 2. That page is short,
    // so a second pull must not ask again.
    EXPECT_EQ(asked[0]->text("page"), "2");
    pullForMore({1200, 640}, {300, 640});
    EXPECT_TRUE(sent("getMoreVisitors").empty());
    town->tap(1000, 640);
    town->step(1);
    EXPECT_TRUE(town->shows("quickProfile_bg"));
}

// A new visitor moves the others on by one, so that the next page begins with the last one of this page.
TEST_F(Profiles, AVisitorWhoIsOnTwoPagesAppearsOnce)
{
    // Counts how often the photo's address occurs in the printed scene, since a visitor shown
    // twice has the address there twice.
    auto faces = [&](int id) {
        const std::string photo = LocalGameServer::photoAddress(id, 1), shown = town->tree();
        int count = 0;
        for (size_t at = shown.find(photo); at != std::string::npos; at = shown.find(photo, at + 1)) ++count;
        return count;
    };
    openOwnPage();
    auto page = make<Array>();
    int known = 0, added = 0;
    // Sorts the ids by whether the page shows them already. At the end "known" is the last one
    // shown and "added" the last one not shown.
    for (int id = 2001; id <= 2024; ++id) (faces(id) ? known : added) = id;
    for (int id : {known, added})
        page->add(record({{"fuid", id}, {"fnick", "Joy"}, {"fpic", LocalGameServer::photoAddress(id, 1)}}));
    replyOnce("getMoreVisitors", record({{"recentVisitors", page}}));
    pullForMore({1200, 640}, {300, 640});
    EXPECT_EQ(faces(known), 1);
    EXPECT_EQ(faces(added), 1);
}

TEST_F(Profiles, TheNextPageOfVisitorsComesAlsoAfterOneWithAKnownVisitor)
{
    auto visitors = [](int first) {
        auto page = make<Array>();
        for (int id = first; id < first + 15; ++id) page->add(record({{"fuid", id}, {"fnick", "Joy"}}));
        return page;
    };
    // The key is spelled "recentVisiters" in the profile but "recentVisitors" in the further
    // pages.
    const auto profile = record({{"recentVisiters", visitors(1)}});
    openWith(JsonUtil::makeString(profile));
    // The pages hold 1 to 15, 15 to 29 and 30 to 44. Visitor 15 is known, so the second page adds
    // only 14. It must still count as a full page, or the third would never be asked for.
    for (int first : {15, 30}) replyOnce("getMoreVisitors", record({{"recentVisitors", visitors(first)}}));
    for (int i = 0; i < 2; ++i) pullForMore({1200, 640}, {300, 640});
    auto asked = sent("getMoreVisitors");
    ASSERT_GE(asked.size(), 2u);
    // The pages "2" and "3" joined, which also checks their order.
    EXPECT_EQ(asked[0]->text("page") + asked[1]->text("page"), "23");
}

TEST_F(Profiles, AFriendsProfileCanBeOpenedAndMarkedAsFavourite)
{
    openPageOf("Tom");
    town->step(1);
    EXPECT_TRUE(town->shows("Has anyone seen my rake?"));
    // Three empty places and the three photos seen below fill the six slots.
    EXPECT_EQ(all("diary_profile_nonePhoto").size(), 3u);
    press("diary_profile_btnFavoOff");
    EXPECT_TRUE(town->shows("diary_addFavo"));

    press("diary_profile_lableSelect");
    // The viewer is the one used for the own photos, but a friend's photos can't be changed.
    EXPECT_FALSE(town->shows(localeText(Text::kPhotoChange)));
    for (int i = 0; i < 2; ++i) press("ProfileView_arrRight");
    EXPECT_TRUE(town->shows("3/3"));
    EXPECT_TRUE(town->shows("/2000_2.jpg"));
    EXPECT_FALSE(town->shows("ProfileView_arrRight"));
    press(localeText(Text::kPhotoBack));
    EXPECT_TRUE(town->shows("diary_titleFriend"));

    // The mark has to survive a restart and put Tom on the tab of favourites.
    town.restart();
    openFriends();
    press("friends_Menu_Tab_02");
    EXPECT_TRUE(town->shows("Tom"));
}

TEST_F(Profiles, DeletingOrBlockingAFriendReturnsToTheOwnTown)
{
    for (auto [nick, button] :
         {std::pair{"Ben", "diary_profile_btnDel"}, {"Sofia", "diary_profile_btnBlock"}}) {
        openPageOf(nick);
        press(button);
        confirm();
        // Time for the reply and the way home, which must also close the friend's page.
        town->step(4);
        EXPECT_TRUE(dataManager()->isMyTown());
        EXPECT_FALSE(town->shows("diary_titleFriend"));
        openFriends();
        EXPECT_FALSE(town->shows(nick));
        // The list would cover the town in which the next visit begins.
        press("C_btnClose");
    }
    // Only blocking puts a friend on this list, but both ways take the friend off the list of
    // friends.
    EXPECT_TRUE(holds(town.account().list("blocked"), "2007"));
    EXPECT_EQ(town.account().list("friends")->count(), 6);
}

TEST_F(Profiles, ThePurseAboveThePageFollowsWhatComesIn)
{
    openOwnPage();
    // The amount is changed without any action on the page, so the purse can only follow if the
    // update reaches it there.
    dataManager()->setUserGold("4321");
    userState()->updateUserGold();
    town->step(1);
    EXPECT_EQ(testkit::onTheScreen({})["gold"], "4321");
}
