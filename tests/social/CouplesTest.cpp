/*
 * Follows a couple from the proposal through its acceptance to the separation, and checks the
 * windows, the requests and the account. Some tests play through the town with openAt, after
 * changing the account and restarting so that the game loads the change. Others put records
 * straight into the data manager with proposal and showProposals, which gives them exact times and
 * lists. sent hands out the requests made since it was last asked for that name, so a second look
 * counts only newer ones.
 */
#include "Neighbourhood.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Players.h"
#include "data/store/SocialManager.h"
#include "kit/Possessions.h"
#include "social/guestbook/MyGuestBookSubView.h"
#include "ui/kit/TimeTexts.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr const char* kTom = "2002";

class Couples : public Neighbourhood {
protected:
    // What one proposal costs, made up of two entries of the cash table. The tests start with
    // exactly this sum, one more or one less, to meet both sides of the limit.
    static int price() { return dataManager()->getCashInfo(10) + dataManager()->getCashInfo(11); }

    void openAt(const std::string& nick)
    {
        visit(nick);
        press("gnvFriend_btnCouple");
    }

    // The id is 2001 whatever the nick, so proposals made here differ only in nick and time. The
    // end is an absolute server time; a negative secondsLeft makes a proposal that has already run
    // out.
    static Ref<Dictionary> proposal(const std::string& nick, int64_t secondsLeft)
    {
        return record({{"fuid", 2001}, {"fnick", nick}, {"acceptExpireTm", serverSeconds() + secondsLeft}});
    }

    void showProposals(const Ref<Array>& proposals, bool hasNext = false)
    {
        dataManager()->setCoupleData(record({{"receive", proposals}, {"next", hasNext}}).get());
        uiManager()->openCoupleRequestView();
        town->frames(1);
    }
};

}  // namespace

TEST_F(Couples, RemovingOnesPartnerFromTheFriendsEndsTheCouple)
{
    town.account().part("couple")->set(
        "couple", record({{"fuid", kTom}, {"fnick", "Tom"}, {"expireTm", serverSeconds() + 86400}}));
    town.restart();
    ASSERT_TRUE(dataManager()->getCoupleData());
    socialManager()->delFriend(kTom);
    town->step(1);
    EXPECT_FALSE(dataManager()->getCoupleData());
    town.restart();
    EXPECT_FALSE(dataManager()->getCoupleData());
}

TEST_F(Couples, ACoupleProposesWritesASecretAndSeparates)
{
    town.set("cash", price()).restart();
    openAt("Tom");
    press("couple_propose_btnCall");
    confirm();
    EXPECT_TRUE(town->shows(localeText(Text::kProposalSent)));
    EXPECT_EQ(town.account().has("C"), 0);
    confirm();
    press("gnvFriend_btnCouple");
    EXPECT_TRUE(town->shows(localeText(Text::kProposedTo, "Tom")));

    // By the time these 90 seconds are over the proposal to Tom has been accepted, and the restart
    // makes the game load the couple.
    town.wait(90);
    town.restart();
    openAt("Ben");
    EXPECT_TRUE(town->shows(localeText(Text::kCoupleWith, "Tom")));
    EXPECT_TRUE(town->shows("thum_2002_1.jpg")) << "the partner's face, not the host's";

    town.restart();
    openFriends();
    EXPECT_TRUE(town->shows("friends_item_bgCouple"));
    pressFriend("Tom");
    town->step(4);
    EXPECT_TRUE(town->shows("gnv_friendsCouple_bg"));
    press("gnv_btnVisitor");
    EXPECT_EQ(testkit::findNode<MyGuestBookSubView>()->getBadgeCount()->getString(), "3");
    // The badge allows three secrets and each typed one uses one up, so the fourth press only
    // brings the message.
    for (int i = 0; i < 3; ++i) typeInto("diary_guest_btnSecret", "Psst");
    EXPECT_TRUE(town->shows("Psst"));
    press("diary_guest_btnSecret");
    EXPECT_TRUE(town->shows(localeText(Text::kSecretsUsedUp)));
    confirm();
    press("C_btnClose");

    press("gnvFriend_btnCouple");
    press("couple_stats_img_btnCtc");
    confirm();
    EXPECT_TRUE(town->shows(localeText(Text::kCoupleEnded, "Tom")));
    town.restart();
    EXPECT_FALSE(dataManager()->getCoupleData());
}

TEST_F(Couples, AWithdrawnProposalIsNotRefundedAndTheNextOneCostsAgain)
{
    // One cash is left after the first proposal. If withdrawing paid the price back, the second
    // would be sent instead of ending at the message, and requestCouple would count 2.
    town.set("cash", price() + 1).restart();
    openAt("Tom");
    press("couple_propose_btnCall");
    confirm();
    confirm();
    EXPECT_EQ(dataManager()->getUserCash(), 1);
    press("gnvFriend_btnCouple");
    press("couple_stats_img_btnPrp");
    confirm();
    press("gnvFriend_btnCouple");
    press("couple_propose_btnCall");
    EXPECT_TRUE(town->shows(localeText(Text::kNotEnoughCash)));
    EXPECT_EQ(sent("requestCouple").size(), 1u);
}

TEST_F(Couples, AProposalWithoutEnoughCashLeadsToTheShop)
{
    town.set("cash", price() - 1).restart();
    openAt("Tom");
    press("couple_propose_btnCall");
    EXPECT_TRUE(town->shows(localeText(Text::kNotEnoughCash)));
    confirm();
    town->step(4);
    EXPECT_TRUE(uiManager()->getShopView());
    EXPECT_TRUE(sent("requestCouple").empty());
}

TEST_F(Couples, AnExpiredProposalClosesItsWindowAndQuestion)
{
    dataManager()->setCoupleData(record({{"request", proposal("Marta", 3)}}).get());
    uiManager()->openCoupleProposeView();
    press("couple_stats_img_btnPrp");
    EXPECT_TRUE(town->shows(localeText(Text::kWithdrawProposal)));
    // The proposal was given 3 seconds, so it runs out while the question about withdrawing it is
    // still open. Both the question and the stored proposal have to go.
    town->step(3);
    EXPECT_FALSE(town->shows(localeText(Text::kWithdrawProposal)));
    EXPECT_TRUE(town->shows(localeText(Text::kNoTimeLeft)));
    EXPECT_FALSE(dataManager()->getRequestCoupleData());

    // A couple without expireTm counts as over. The first opening still shows it with no time
    // left; the second finds no partner any more.
    dataManager()->setCoupleData(record({{"couple", record({{"fnick", "Timeless"}})}}).get());
    uiManager()->openCoupleProposeView();
    EXPECT_TRUE(town->shows(localeText(Text::kNoTimeLeft)));
    uiManager()->openCoupleProposeView();
    EXPECT_TRUE(town->shows(localeText(Text::kNoPartnerYet)));
}

TEST_F(Couples, AReceivedProposalCanBeRefusedOrAccepted)
{
    town.wait(2 * 86400);
    town.restart();
    openAt("Tom");
    ASSERT_EQ(all("couple_stats_item_bg").size(), 3u);
    press("couple_stats_item_btnDenied");
    confirm();
    EXPECT_EQ(all("couple_stats_item_bg").size(), 2u);
    press("couple_stats_item_btnAcept");
    confirm();
    EXPECT_FALSE(town->shows("couple_stats_bg"));
    town.restart();
    EXPECT_TRUE(dataManager()->getCoupleData());
}

TEST_F(Couples, APartnerWhoWasNoFriendBecomesOne)
{
    town.wait(2 * 86400);
    town.restart();
    openAt("Tom");
    // Removes everyone but Tom, who has to be in the list: from 2001, 2002, 2003 the first goes,
    // then Tom is at 0 and index 1 goes. The accepted partner then brings the count to 2.
    Array* friends = town.account().list("friends");
    while (friends->count() > 1) friends->removeAt(friends->textAt(0) == kTom ? 1 : 0);
    town.restart();
    openAt("Tom");
    press("couple_stats_item_btnAcept");
    confirm();
    town->step(1);
    EXPECT_EQ(dataManager()->getFriendCount(), 2);
    EXPECT_EQ(testkit::differencesFromServer(town.game()), "");
}

TEST_F(Couples, AProposalShowsItsTimeLeftAndAnExpiredOneOnlyRefreshesTheList)
{
    // Times are rounded down in the largest unit that fits: 86399 seconds are 23 hours, not a day,
    // and 3599 are 59 minutes. The last case has run out, and the steps after the loop work on it.
    const std::pair<int, std::string> cases[] = {{86400, localeText(Text::kDays, 1)},
                                                 {86399, localeText(Text::kHours, 23)},
                                                 {3599, localeText(Text::kMinutes, 59)},
                                                 {0, localeText(Text::kLessThanAMinute)},
                                                 {-1, localeText(Text::kNoTimeLeft)}};
    for (auto& [left, text] : cases) {
        showProposals(listOf({proposal("Seventeen letters", left)}));
        EXPECT_TRUE(town->shows(localeText(Text::kTimeLeftIs, text))) << left;
    }
    press("couple_stats_item_btnAcept");
    EXPECT_TRUE(town->shows(localeText(Text::kAcceptProposal, "Seventeen lette...")));
    cancel();
    press("couple_stats_item_btnDenied");
    confirm();
    EXPECT_TRUE(town->shows(localeText(Text::kNoPartnerYet)));
    EXPECT_TRUE(sent("CancelCouple").empty());
}

TEST_F(Couples, AnAnswerToAProposalCountsEvenIfTheListWasRebuilt)
{
    for (auto [button, act] : {std::pair{"couple_stats_item_btnAcept", "Acceptcouple"},
                               {"couple_stats_item_btnDenied", "CancelCouple"}}) {
        showProposals(listOf({proposal("Ben", 9000)}));
        press(button);
        // Rebuilds the list under the open question, so the answer must not depend on the item
        // whose button was pressed.
        showProposals(listOf({proposal("Ben", 9000), proposal("Tom", 9000)}));
        confirm();
        EXPECT_EQ(sent(act).size(), 1u);
        town.closeWindows();
    }
}

TEST_F(Couples, TheNextPageOfProposalsAppearsBelow)
{
    auto first = make<Array>();
    for (int i = 1; i <= 15; ++i) first->add(proposal(formatText("No. %d.", i), 9000));
    showProposals(first, true);
    EXPECT_TRUE(town->shows("No. 1."));
    // This page has no next entry, so the second pull scrolls down to it and must not send another
    // request.
    replyOnce("getCoupleInfo",
              record({{"coupleInfo", record({{"receive", listOf({proposal("Late", 9000)})}})}}));
    pullForMore({600, 660}, {600, 180});
    EXPECT_EQ(sent("getCoupleInfo").at(0)->text("pg"), "2,");
    EXPECT_TRUE(town->shows("No. 15."));
    pullForMore({600, 660}, {600, 180});
    EXPECT_GT(pixelOf("Late").y, pixelOf("No. 15.").y);
    EXPECT_TRUE(sent("getCoupleInfo").empty());
}
