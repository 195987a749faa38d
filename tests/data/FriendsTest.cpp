/*
 * Checks the lists behind the social features: friends, platform friends and followers, with their
 * order, their counts and the marks on each friend. The fixture feeds JSON records into one
 * FriendsData and reads them back through getFriendsData(). The order of that list depends on the
 * sort type kept in uiManager(), so a test sets it before it reads. Union membership and the
 * partner's mark also depend on the server time and the couple data in dataManager().
 */
#include <gtest/gtest.h>

#include "data/codes/SocialCodes.h"
#include "data/records/social/FriendsData.h"
#include "data/records/social/PlatformUInfo.h"
#include "data/store/SocialManager.h"
#include "kit/Player.h"
#include "ui/screens/UIManager.h"

namespace {

class Friends : public testing::Test {
protected:
    // The parsed record is held by a temporary, which lives until addFriend() has returned.
    void add(const std::string& json) { friends.addFriend(JsonUtil::parse(json).get()); }
    // Each id is followed by a space, the last one too, so expected texts end in a space.
    std::string order()
    {
        std::string all;
        auto* list = friends.getFriendsData();
        for (auto& item : *list) all += as<FriendItem>(item)->getFUid() + " ";
        return all;
    }
    void sortBy(SOCIAL_SORT_TYPE sort) { uiManager()->setSelectedSocialAllSortType(sort); }

    testkit::Player player;
    FriendsData friends;
};

TEST_F(Friends, FriendsAreSortedInTheChosenOrder)
{
    // Friends 3 and 20 have the same level, experience, hearts and last access, which makes them a
    // tie. The experience of friend 5 is 2^53 + 1, which a double can't hold exactly.
    add(R"({"fuid": "3", "flv": 5, "fexp": 10, "heart": 0, "lastaccess": 7})");
    add(R"({"fuid": "20", "flv": 5, "fexp": 10, "heart": 0, "lastaccess": 7, "farmstay": "Y"})");
    add(R"({"fuid": "4", "flv": 9, "fexp": 5, "fpair": 1, "lastaccess": 9})");
    add(R"({"fuid": "5", "flv": 1, "fexp": 9007199254740993, "heart": 2, "visit": "N"})");
    // Sort 1 fits the levels 9, 5, 5, 1, and sort 4 the experience, largest first. Friend 20 comes
    // before 3 in each row: ids count as numbers, since as texts in falling order 3 would lead.
    std::pair<int, const char*> cases[] = {
        {1, "4 20 3 5 "}, {2, "4 20 3 5 "}, {3, "4 5 20 3 "}, {4, "5 20 3 4 "}, {5, "20 5 3 4 "}};
    for (auto& [sort, expected] : cases) {
        sortBy(sort);
        EXPECT_EQ(order(), expected) << sort;
    }
    // Neighbours follow the order of the last sort, here 20 5 3 4. So 20 has no previous friend, 4
    // has no next one, and an unknown id gives null as well.
    EXPECT_EQ(friends.getPrevFriend("20"), nullptr);
    EXPECT_EQ(friends.getNextFriend("20")->getFUid(), "5");
    EXPECT_EQ(friends.getNextFriend("4"), nullptr);
    EXPECT_EQ(friends.getNextFriend("nobody"), nullptr);
}

TEST_F(Friends, EqualFriendsAreSortedByTheirWholeIds)
{
    // The ids are too large for 32 bits and differ only in their last digit, so a comparison that
    // shortens them could mix up the order.
    for (const char* id : {"30000000001", "30000000003", "30000000002"})
        add(formatText(R"({"fuid": "%s", "flv": 5})", id));
    sortBy(SocialSort::kLevel);
    EXPECT_EQ(order(), "30000000003 30000000002 30000000001 ");
}

TEST_F(Friends, EachFriendIsListedOnce)
{
    auto page =
        JsonUtil::parse(R"({"list": [{"fuid": "1", "fnick": "a"}, {"fuid": "2"}, {"fnick": "nobody"}]})");
    auto next = JsonUtil::parse(R"({"list": [{"fuid": "1", "fnick": "b"}, {"fuid": "3"}]})");
    friends.setFriendsData(page->array("list"));
    // The second page is added to the first. Friend 1 is on both and takes the newer nickname, and
    // the entry without an id is left out, which leaves three friends.
    friends.setFriendsData(next->array("list"));
    friends.setFriendCount(3);
    EXPECT_EQ(order(), "3 2 1 ");
    EXPECT_EQ(friends.findFriend("1")->getFNick(), "b");
    friends.deleteFriend("2");
    // Deleting an unknown id must leave the count alone: only the deletion of 2 lowers it from 3
    // to 2.
    friends.deleteFriend("nobody");
    EXPECT_EQ(friends.getFriendCount(), 2);
    friends.addFriend("9");
    EXPECT_TRUE(friends.isAddedFriend("9") && friends.isAddedFriend("1"));
    EXPECT_FALSE(friends.isAddedFriend("2"));
}

TEST_F(Friends, AFriendsHeartsNeverFallBelowZero)
{
    add(R"({"fuid": "1", "heart": 1})");
    friends.decreaseHeartCount("1");
    // The first call takes the heart from 1 to 0, this one finds nothing left to take, and the
    // next has no friend to change.
    friends.decreaseHeartCount("1");
    friends.decreaseHeartCount("nobody");
    EXPECT_EQ(friends.findFriend("1")->getHeart(), 0);
}

TEST_F(Friends, UnionMembersAndThePartnerAreMarked)
{
    // Both clocks are set to the same second, so that the cases can test the exact limit: an end
    // equal to the present no longer counts, one second later does.
    player.setClock(1'000'000);
    dataManager()->setServerTime("1000000");
    auto couple = JsonUtil::parse(R"({"couple": {"fuid": "7"}})");
    dataManager()->setCoupleData(couple);
    std::pair<const char*, bool> cases[] = {
        {"0", false}, {"-5", false}, {"1000000", false}, {"1000001", true}};
    for (auto& [end, member] : cases) {
        // Adding the same id again replaces the friend, so each case sees its own end time, and
        // the partner's mark has to survive the replacement.
        add(std::string(R"({"fuid": "7", "fgrade_end": )") + end + "}");
        EXPECT_EQ(friends.findFriend("7")->isUnionMember(), member) << end;
        EXPECT_TRUE(friends.findFriend("7")->isCouple());
    }
}

TEST_F(Friends, PlatformFriendsAreShownByName)
{
    auto user = [](const std::string& json) { return make<PlatformUInfo>(json); };
    auto all = make<Array>();
    all->add(user(R"({"user_id": "a", "nickname": "Ann"})"));
    all->add(user(R"({"user_id": "b", "nickname": "Ben", "message_blocked": true})"));
    all->add(user(R"({"nickname": "nobody"})"));
    // The user is marked as inactive before the data is set, because the order of the list depends
    // on it.
    friends.addSleepUserKakaoFriend("b");
    friends.setKakaoData(all, all);
    EXPECT_EQ(friends.getKakaoData()->count(), 2);
    EXPECT_EQ(friends.getKakaoData()->at<Dictionary>(0)->text("uID"), "b");  // inactive users come first
    EXPECT_EQ(friends.getKakaoFriendName("a"), "Ann");
    // User b blocks messages, so the name and isKakaoFriend() treat b as no friend, while the
    // lookup that skips this check still finds b.
    EXPECT_EQ(friends.getKakaoFriendName("b"), "");
    EXPECT_FALSE(friends.isKakaoFriend("b"));
    EXPECT_TRUE(friends.isKakaoFriendNotCheckBlock("b"));
    friends.removeSleepUserKakaoFriend("b");
    EXPECT_EQ(friends.getKakaoData()->at<Dictionary>(0)->text("reward"), "Y");
    // A user who was added successfully leaves the list, so that two entries become one.
    friends.setKakaoAddSuccess("b");
    EXPECT_EQ(friends.getKakaoData()->count(), 1);
    EXPECT_EQ(friends.getInviteCount(), -1);
}

TEST_F(Friends, TheLatestFollowerComesFirst)
{
    auto page = JsonUtil::parse(R"({"list": [{"fuid": "1"}, {"fuid": "2"}, {"fuid": "1"}]})");
    // Follower 1 occurs twice but is kept once, as the count after the deletion shows.
    friends.setFollowerData(page->array("list"));
    EXPECT_EQ(friends.getFollowerData()->at<FriendItem>(0)->getFUid(), "2");
    friends.setFollowerCount(30);
    friends.deleteFollower("9");
    EXPECT_EQ(friends.getFollowerCount(), 30);  // the server's count, so that the missing pages are requested
    // Deleting a follower who is in the list sets the count to what the list holds: it drops to 1,
    // not to 29.
    friends.deleteFollower("2");
    EXPECT_EQ(friends.getFollowerCount(), 1);
    EXPECT_FALSE(friends.isExistFollower("2"));
}

}  // namespace
