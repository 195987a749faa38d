/*
 * Drives the invite window through its tabs for recommended players, nickname search and messenger
 * friends, and follows each added or invited player to the button, the counters and the server.
 * The fixture finds a row by the player's name and then taps or inspects what stands beside it.
 * Messenger tests must pass through the login first, which closes the windows and opens them anew.
 * Bonuses are compared with the balance read before they were earned, in some tests again after a
 * restart. Scripted replies and a muted phone platform provide refusals and late results.
 */
#include "Neighbourhood.h"
#include "data/codes/AuthTypes.h"
#include "data/codes/texts/Players.h"
#include "engine/core/Clock.h"
#include "game/bridge/tovakNative.h"
#include "social/invite/SocialFriendsSearch.h"
#include "ui/screens/UIManager.h"

namespace {

class Invites : public Neighbourhood {
protected:
    // Needs the nickname tab to be open. A failed assertion leaves only this helper, so the
    // calling test goes on.
    void search(const std::string& nick)
    {
        press("inviteNick_searchField_bg");
        // An earlier nickname may still be in the field and would be joined to the new one. The
        // loop also ends if the field loses its focus.
        while (TextField::focused() && !TextField::focused()->getText().empty())
            TextField::focused()->deleteBackward();
        ASSERT_TRUE(town->type(nick + "\n"));
        town->step(kSettles);
    }
    // Opens the tab of messenger friends. A player without an account must log in there first.
    void openContacts()
    {
        openInvites();
        press("invite_tabKakao_Off");
        // Nothing more to do once the player is logged in, as on a second call after a restart.
        if (!town->shows("StartHold_btnKakao_D")) return;
        EXPECT_FALSE(town->shows("inviteKakao_btnIF_D"));
        press("StartHold_btnKakao_D");
        town->step(6);
        // The login leaves windows open that would cover the town's buttons, which openInvites
        // needs.
        town.closeWindows();
        ASSERT_EQ(dataManager()->getAuthType(), AuthType::kFacebook);
        openInvites();
        press("invite_tabKakao_Off");
    }
    // The row's button lies 150 units to the right of the centre of the name.
    void pressButtonOf(const std::string& name) { pressBeside(name, {150, 0}); }
    bool hasBeside(const std::string& name, const std::string& picture)
    {
        for (Node* label : all(name)) {
            // all() also finds names that merely contain the text, so the label is compared
            // exactly. The picture is looked for only below the label's parent, which keeps other
            // rows out of the result.
            if (label->describe() == name && !all(picture, label->getParent()).empty()) return true;
        }
        return false;
    }
};

TEST_F(Invites, TheTenthFriendGivesABonusAndShowsTheNextMilestone)
{
    const int cash = dataManager()->getUserCash();
    openInvites();
    EXPECT_TRUE(town->shows("Luca"));
    EXPECT_FALSE(town->shows("Greta"));
    press("invite_typebtnEng_D");
    press("invite_btnDeu_D");
    EXPECT_FALSE(town->shows("Luca"));
    press("Greta");
    press("quickProfile_btnAdd_D");
    EXPECT_TRUE(town->shows(localeText(Text::kIsFriendNow, "Greta")));
    EXPECT_EQ(all("invite_item_added").size(), 1u);

    press("invite_tabNick_Off");
    search("Ida");
    press("inviteKakao_btnAdd_D");
    EXPECT_TRUE(town->shows(localeText(Text::kIsFriendNow, "Ida")));
    EXPECT_FALSE(town->shows("inviteKakao_btnAdd_D"));
    // Greta was the ninth friend and Ida is the tenth, so the present appears only now.
    EXPECT_TRUE(uiManager()->getGetItemPanel());
    town->step(2);
    EXPECT_FALSE(town->shows("notif_top_bg"));
    uiManager()->closeGetItemView();
    town->step(2);
    EXPECT_EQ(dataManager()->getUserCash(), cash + 5);
    town->back();
    EXPECT_FALSE(town->shows("invite_title")) << "the window on top goes first";
    EXPECT_TRUE(town->shows("friends_title"));

    town.restart();
    // The same sum after a restart means that the bonus was saved and not paid a second time.
    EXPECT_EQ(dataManager()->getUserCash(), cash + 5);
    openFriends();
    // The number is a separate node beside the caption, so it is reached through their common
    // parent by its tag.
    EXPECT_EQ(
        town->find(localeText(Text::kNextFriendGiftBefore))->getParent()->getChildByTag(110)->describe(),
        "2");
    press("friends_btnQuestion_D");
    EXPECT_EQ(all("friendsInfor_chkFin").size(), 1u);
}

TEST_F(Invites, AFriendSearchExplainsAnEmptyResultAndCanBeRepeated)
{
    openInvites();
    press("invite_tabNick_Off");
    search("");
    EXPECT_TRUE(town->shows(localeText(Text::kTypeANickname)));
    // A single character, though it takes three bytes in UTF-8.
    search("ก");
    EXPECT_TRUE(town->shows(localeText(Text::kNicknameTooShort)));
    // Both searches were refused on the phone, without asking the server.
    EXPECT_TRUE(sent("findFriends").empty());
    search("%s&n");
    EXPECT_TRUE(town->shows(localeText(Text::kNoSuchNickname)));

    // Only the first request fails. The nickname stays in the field, so the search button can
    // repeat the request after the message is closed.
    replyOnce("findFriends", record({{"errcode", "ER003"}, {"message", "ER0101"}}), false);
    search(" ma ");
    town->back();
    press("inviteNick_btnSearch_D");
    // A smaller y is higher on the screen: Marta is listed before Mali.
    EXPECT_LT(pixelOf("Marta").y, pixelOf("Mali").y);
    press("invite_tabRecom_Off");
    EXPECT_EQ(all("inviteKakao_item_bg").size(), 0u);
    press("invite_tabNick_Off");
    EXPECT_EQ(all("inviteKakao_item_bg").size(), 3u);
}

TEST_F(Invites, PhotosOfASearchLoadEvenWhenItsTabIsLeft)
{
    openInvites();
    press("invite_tabNick_Off");
    press("inviteNick_searchField_bg");
    // Typed directly, because search() would wait until the pictures had loaded as well.
    town->type("ma\n");
    ASSERT_TRUE(town->waitFor([&] { return town->shows("Mali"); }));
    // The name finds the tab's picture. The loop climbs to the ancestor directly below a menu,
    // which is the item that can be activated.
    Node* tab = town->find("invite_tabRecom_Off");
    while (!as<Menu>(tab->getParent())) tab = tab->getParent();
    // A tap would take longer than the download of the pictures from the local server
    as<MenuItem>(tab)->activate();
    press("invite_tabNick_Off");
    town->step(2);
    for (Node* row : all("inviteKakao_item_bg")) EXPECT_TRUE(all("social_thumb_none", row).empty());
}

TEST_F(Invites, APlayerWhoWasFoundAndThenAddedOnAnotherTabCannotBeAddedAgain)
{
    openInvites();
    press("invite_tabNick_Off");
    search("Ida");
    EXPECT_TRUE(town->shows("inviteKakao_btnAdd_D"));
    press("invite_tabRecom_Off");
    press("Ida");
    press("quickProfile_btnAdd_D");
    // The result was fetched before Ida became a friend. The row stays, but its button has to
    // follow the present state.
    press("invite_tabNick_Off");
    EXPECT_TRUE(town->shows("Ida"));
    EXPECT_FALSE(town->shows("inviteKakao_btnAdd_D"));
}

TEST_F(Invites, ASearchThatIsLeftWhileItsListSpringsBackIsFoundWithoutAGap)
{
    auto players = make<Array>();
    for (int i = 0; i < 9; ++i)
        players->add(record({{"fuid", 5000 + i}, {"fnick", formatText("Mara%d", i)}}));
    openInvites();
    press("invite_tabNick_Off");
    replyOnce("findFriends", record({{"friendsInfo", players}}));
    search("Mara");
    // The resting position, taken before the list is pulled, is what the list must return to.
    const float top = pixelOf("Mara0").y;
    town->drag(600, 300, 600, 600, 0.2f);
    // The list is still more than 20 pixels below its start here, so the tab is left in the middle
    // of the spring's movement.
    EXPECT_GT(pixelOf("Mara0").y, top + 20);
    press("invite_tabRecom_Off");
    press("invite_tabNick_Off");
    EXPECT_NEAR(pixelOf("Mara0").y, top, 1);
}

TEST_F(Invites, TheCountdownOfRecommendedPlayersEndsInARefreshButton)
{
    // At most two neighbouring units are shown and a zero is left out: 3661 s is 1 h 1 min 1 s and
    // loses its seconds, while 3630 s is 1 h 0 min 30 s and becomes "1 h".
    const std::pair<int, const char*> cases[] = {
        {86400 + 7200, "1 day 2 h"}, {86400, "1 day"}, {3661, "1 h 1 min"}, {3630, "1 h"}, {61, "1 min 1 s"}};
    openInvites();
    for (auto& [left, text] : cases) {
        // The server's clock is in milliseconds, the refresh time in seconds. The window is opened
        // again below so that it takes up the new time.
        dataManager()->setRecommendRefreshTime(dataManager()->getServerTimeByMSec() / 1000 + left);
        uiManager()->openFriendInviteViewAfterGetAllFriendKakaoIDs();
        EXPECT_EQ(town->find("slefMarketList_time_bg")->getChildren().front()->describe(), text);
    }
    EXPECT_FALSE(town->shows("slefMarketList_btnRefresh_D"));
    // The last case left 61 seconds, so this wait reaches zero. A longer case at the end of the
    // table would need a longer wait.
    town.wait(61);
    EXPECT_FALSE(town->shows(localeText(Text::kRefreshIn)));
    // Takes the requests made so far, so that the check below sees only what the button sends.
    town->requests();
    press("slefMarketList_btnRefresh_D");
    EXPECT_TRUE(town.asked("getrecommendfriend"));
    EXPECT_TRUE(town->shows(localeText(Text::kRefreshIn)));
}

TEST_F(Invites, ARebuiltFriendsWindowTakesNoTouchesBelowTheInviteWindow)
{
    openInvites();
    uiManager()->updateSocialViewAll();
    // A tap at the button's own centre reaches whichever window takes touches at that point, which
    // must be the invite window on top.
    pressBeside("friends_btnCate_D", {});
    EXPECT_FALSE(town->shows("friends_CateItem_bg"));
}

TEST_F(Invites, MessengerFriendsAreAddedAndThreeInvitationsGiveABonus)
{
    openContacts();
    // Read after the login, so that the comparison below covers just the bonus.
    const int gold = dataManager()->getUserGold();
    EXPECT_TRUE(hasBeside("Lucia", "inviteKakao_btnWake"));
    EXPECT_FALSE(hasBeside("Marta", "inviteNick_item_bg")) << "a friend already";
    pressButtonOf("Luca");
    EXPECT_TRUE(hasBeside("Luca", "invite_item_added"));
    for (const char* name : {"Aunt Rosa", "Grandpa Joe", "Oskar"}) {
        pressButtonOf(name);
        confirm();
        EXPECT_TRUE(hasBeside(name, "invite_item_invite"));
    }
    EXPECT_TRUE(uiManager()->getGetItemPanel());

    town.restart();
    EXPECT_EQ(dataManager()->getUserGold(), gold + 1000);
    // Only Luca was added. The three invited players count as invitations, not as friends.
    EXPECT_EQ(dataManager()->getFriendCount(), 9);
    EXPECT_EQ(dataManager()->getInviteCount(), 3);
    openContacts();
    EXPECT_TRUE(town->shows("Priya"));
    EXPECT_FALSE(town->shows("Oskar"));
}

TEST_F(Invites, AFriendWhoStoppedPlayingIsWokenOnce)
{
    openContacts();
    pressButtonOf("Lucia");
    confirm();
    EXPECT_TRUE(hasBeside("Lucia", "invite_item_waked"));
    EXPECT_EQ(sent("inviteKakaoFriend").size(), 1u);
    auto commands = town->commands();
    EXPECT_TRUE(
        std::ranges::any_of(commands, [](auto& line) { return line.starts_with("facebook_send_message"); }));
}

TEST_F(Invites, ThePhonesResultsAreMatchedToInvitationsInTheOrderSent)
{
    openContacts();
    // Holds back the phone's own results, so that the test can deliver them later in one go.
    town->phone().platform.deliversToGame = false;
    for (auto& [name, confirmed] :
         {std::pair{"Grandpa Joe", true}, {"Oskar", false}, {"Priya", true}, {"Sam", true}}) {
        pressButtonOf(name);
        confirmed ? confirm() : cancel();
    }
    town->phone().platform.deliversToGame = true;
    // The results carry no name. Oskar's question was cancelled and takes no place in the queue,
    // so true, false, true belong to Grandpa Joe, Priya and Sam, and two invitations are reported:
    // 3002 and 3005.
    for (bool wasSent : {true, false, true}) tovakNative::nativePlatformSendInviteMessageResult(wasSent, 0);
    town->step(kSettles);
    auto reported = sent("inviteKakaoFriend");
    ASSERT_EQ(reported.size(), 2u);
    EXPECT_EQ(reported[0]->text("kid"), "3002");
    EXPECT_EQ(reported[1]->text("kid"), "3005");
    EXPECT_TRUE(hasBeside("Oskar", "inviteKakao_btnInvite"));
    EXPECT_TRUE(hasBeside("Priya", "inviteKakao_btnInvite"));
}

TEST_F(Invites, ARefusedFriendRequestRestoresItsButton)
{
    town.account().list("blocked")->add("2013");
    openContacts();
    pressButtonOf("Luca");
    EXPECT_TRUE(hasBeside("Luca", "inviteKakao_btnAdd"));
    town->back();
    // The player already has eight friends, so the next request goes over the limit.
    dataManager()->setMaxFrnCount(8);
    pressButtonOf("Noor");
    EXPECT_TRUE(town->shows(localeText(Text::kFriendLimit, 8)));
    EXPECT_TRUE(hasBeside("Noor", "inviteKakao_btnAdd"));
}

TEST_F(Invites, AFollowerWhoIsAddedAsAContactLeavesTheFollowers)
{
    constexpr char kLuca[] = "2013";
    town.account().list("followers")->add(kLuca);
    // The follower was added on the server; the game learns of it by loading the account again.
    town.restart();
    openContacts();
    ASSERT_TRUE(dataManager()->isExistFollower(kLuca));
    pressButtonOf("Luca");
    town->step(1);
    EXPECT_TRUE(dataManager()->isAddedFriend(kLuca));
    EXPECT_FALSE(dataManager()->isExistFollower(kLuca));
}

TEST_F(Invites, AMessengerFriendWhoDoesNotPlayCanOnlyBeInvited)
{
    openContacts();
    // The server refuses with a code for this one request, after which the row must offer an
    // invitation in place of the add button.
    replyOnce("addKakaoFriend2", record({{"errcode", "ER004"}}), false);
    pressButtonOf("Noor");
    town->step(1);
    EXPECT_TRUE(town->shows(localeText(Text::kCannotAddPlayer)));
    EXPECT_TRUE(hasBeside("Noor", "inviteKakao_btnInvite"));
    EXPECT_FALSE(hasBeside("Noor", "invite_item_added"));
}

TEST_F(Invites, TheSearchCanAddItsButtonsToAnotherRow)
{
    openInvites();
    // This cell belongs to no window: it builds its picture and button into a row that the test
    // owns.
    SocialFriendsSearch cell;
    cell.setIteminfo(record({{"fuid", "2003"}, {"fnick", "Yuki"}}).get());
    auto row = make<Sprite>(pictureFile("inviteKakao_item_bg@2x.png"));
    cell.addsubImage(row);
    cell.MakeAdd(row);
    constexpr int kInviteTag = 100, kAddTag = 101;
    // The reference keeps the button alive, since the row drops its child with the add tag while
    // the button is still needed for the lookups below.
    Ref<Node> add = row->getChildByTag(kAddTag)->getChildren().front();
    town->requests();
    as<MenuItem>(add)->activate();
    town->step(1);
    EXPECT_TRUE(town.asked("addFriend2"));
    // The same button is looked up under both tags, and only the tag it was made with may match.
    EXPECT_FALSE(SocialFriendsSearch::FindSelectedItem(row, add, kInviteTag));
    EXPECT_TRUE(SocialFriendsSearch::FindSelectedItem(row, add, kAddTag));
    EXPECT_FALSE(row->getChildByTag(kAddTag));
    EXPECT_TRUE(row->getChildByTag(kInviteTag));
}

TEST_F(Invites, TheInvitationRewardsAreListedAndPaidOnesMarked)
{
    openContacts();
    // Set before the list is opened, which marks the rewards already paid from this count.
    dataManager()->setInviteRewardCount(3);
    ASSERT_TRUE(town->tap("friends_btnQuestion"));
    town->step(0.5f);
    EXPECT_TRUE(town->shows(localeText(Text::kInvitationCount, 13)));
    EXPECT_TRUE(town->shows("friendsInfor_chkFin"));
    town->tap(100, 100);
    EXPECT_FALSE(town->shows("inviteKakaoInfor_bg"));
}

TEST_F(Invites, AnInviteEventOpensAWindowWithTheStepsReached)
{
    Ref<Array> steps = dataManager()->getInviteBonusList();
    // Changes the data manager's own list, so the window opened next sees an event. Marking the
    // first step is enough.
    steps->at<Dictionary>(0)->set("eventtype", "1");
    openInvites();
    // A step is reached at its exact number: 2 invitations mark none and 3 mark the first. Going
    // from 12 to 13 adds two marks at once.
    for (auto& [invited, marks] : {std::pair{2, 0u}, {3, 1u}, {12, 5u}, {13, 7u}}) {
        dataManager()->setInviteCount(invited);
        uiManager()->openFriendInviteViewAfterGetAllFriendKakaoIDs();
        EXPECT_EQ(all("inviteKakao_event2_comStep").size(), marks) << invited;
    }
    press("C_btnClose_D");
    EXPECT_FALSE(town->shows("inviteKakao_event2"));
    EXPECT_TRUE(town->shows("invite_title"));
}

}  // namespace
