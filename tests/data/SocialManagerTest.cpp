/*
 * Calls the social manager with a prepared friend list and checks which requests go out. The
 * fixture fills the list, lets frames pass so that requests are sent, and turns them into a short
 * text. Requests aren't answered, so changes seen in the store were made before any reply.
 */
#include "data/store/SocialManager.h"

#include "data/records/social/FriendItem.h"
#include "net/Wire.h"

namespace {

class Social : public Online {
protected:
    // Replaces the list with friends "1" up to the loaded number; all is the total that the server
    // reports.
    void haveFriends(int loaded, int all)
    {
        auto page = make<Array>();
        for (int i = 1; i <= loaded; ++i) page->add(JsonUtil::parse(formatText(R"({"fuid": "%d"})", i)));
        store().setFriendList(page, all, true);
    }
    // Returns the requests sent so far, each with its page or friend.
    std::string sentActs()
    {
        frames(2);
        std::string acts;
        // A request with neither a page nor a friend leaves just a space after its name.
        for (auto& one : wire.sent)
            acts += one.act + " " + one.params->text("pg") + one.params->text("fuid") + ";";
        wire.sent.clear();
        // Drops what is still queued, so one case can't affect the next.
        requests().getRcvManager()->resetQueue();
        return acts;
    }
    SocialManager& social = *SocialManager::manager();
};

TEST_F(Social, TheNextPageOfFriendsIsRequested)
{
    // A page has 20 friends. With 25 loaded, only one page is full, so page 2 is asked for; 40
    // loaded lead to page 3.
    struct {
        int loaded, all;
        const char* acts;
    } cases[] = {{20, 20, ""},
                 {20, 21, "getFriends 2;"},
                 {25, 57, "getFriends 2;"},
                 {40, 57, "getFriends 3;"},
                 {0, 0, ""}};
    for (auto& [loaded, all, acts] : cases) {
        haveFriends(loaded, all);
        EXPECT_EQ(social.requestMoreFriends(), *acts != '\0') << loaded;
        EXPECT_EQ(sentActs(), acts) << loaded;
    }
}

TEST_F(Social, NoFriendIsAddedBeyondTheLimit)
{
    store().setMaxFrnCount(3);
    haveFriends(2, 2);
    social.addFriend("9", "Nina");
    EXPECT_EQ(sentActs(), "addFriend2 9;");
    haveFriends(3, 3);
    social.addFriend("9", "Nina");
    social.addKakaoFriend("9", "Nina");
    EXPECT_EQ(sentActs(), "");
    // A refused friend isn't noted as added either.
    EXPECT_FALSE(social.chkAddedList("9"));
}

TEST_F(Social, AFavouriteIsMarkedBeforeTheReplyAndAFriendRemovedAfterIt)
{
    haveFriends(3, 3);
    auto marks = JsonUtil::parse(R"({"list": [{"fuid": "2", "flag": "Y"}, {"fuid": "3"}]})");
    social.requestSetFavorite(marks->array("list"));
    social.delFriend("1");
    // Only friend "2" has the flag "Y".
    EXPECT_EQ(store().getFavoriteList()->count(), 1);
    EXPECT_EQ(store().getFriendsInfo()->count(), 3);
    EXPECT_EQ(sentActs(), "favorite ;endRelation2 1;");
}

}  // namespace
