/*
 * Fills the message lists and the gift list from small JSON replies and reads one field of each
 * entry back as text. The guest book runs from the highest postId down, the message centre keeps
 * the order of arrival, and gifts run from the earliest time up. Entries known by their id aren't
 * listed twice, whichever reply brings them.
 */
#include <gtest/gtest.h>

#include "data/files/JsonUtil.h"
#include "data/records/social/GiftData.h"
#include "data/records/social/MessageData.h"

namespace {

constexpr MESSAGE_TYPE kGuestBook = 1, kMsgCenter = 2;

Ref<Array> entries(const std::string& json)
{
    // The array is wrapped in an object, as the tests read lists out of a dictionary.
    auto reply = JsonUtil::parse("{\"list\": " + json + "}");
    return reply->array("list");
}

// Each value is followed by a space, so expected texts end in one; a null list gives an empty
// text.
std::string values(const Array* list, const std::string& key)
{
    std::string all;
    for (int i = 0; list && i < list->count(); ++i) all += list->at<Dictionary>(i)->text(key) + " ";
    return all;
}

TEST(GuestBook, TheNewestGuestBookEntryComesFirst)
{
    MessageData messages;
    auto first = entries(R"([{"postId": 5}, {"postId": 9}, {"postId": 7}])"),
         more = entries(R"([{"postId": 8}])");
    messages.setGuestBookData(first);
    messages.setGuestBookData(more);  // ignored, as the guest book has entries already
    EXPECT_EQ(values(messages.getMsgData(kGuestBook), "postId"), "9 7 5 ");
    messages.addGuestBookData(more);
    EXPECT_EQ(values(messages.getMsgData(kGuestBook), "postId"), "9 8 7 5 ");
    EXPECT_EQ(messages.lastPostId(kGuestBook), 9);
    messages.resetGuestBookData();
    EXPECT_EQ(messages.lastPostId(kGuestBook), 0);
}

TEST(MessageCentre, EachMessageIsListedOnce)
{
    MessageData messages;
    auto first = entries(R"([{"msgId": 5, "from": "a"}, {"msgId": 9, "from": "b"}])");
    auto more = entries(R"([{"msgId": 9}, {"from": "c"}, {"msgId": 3, "from": "a"}])");
    messages.setMsgCenterData(first);
    messages.addMsgCenterData(more);
    EXPECT_EQ(values(messages.getMsgData(kMsgCenter), "msgId"), "5 9 3 ");
    // Here the last id is that of the entry at the end, 3, not the highest one.
    EXPECT_EQ(messages.lastPostId(kMsgCenter), 3);
    messages.setAddFriendFuid("a");
    messages.addFriendGuestBookTableViewUpdate();
    // Index 0 came from "a", index 1 from "b", and index 9 is past the end.
    EXPECT_TRUE(messages.isFriend(kMsgCenter, 0));
    EXPECT_FALSE(messages.isFriend(kMsgCenter, 1));
    EXPECT_FALSE(messages.isFriend(kMsgCenter, 9));
    messages.deleteMsgData("9");
    EXPECT_EQ(values(messages.getMsgData(kMsgCenter), "msgId"), "5 3 ");
    EXPECT_EQ(messages.getMsgData(3), nullptr);
}

TEST(Gifts, TheOldestGiftComesFirst)
{
    GiftData gifts;
    auto first =
        entries(R"([{"time": 30, "orderId": 1}, {"time": 10, "orderId": 2}, {"time": 20, "orderId": 3}])");
    // Order 3 is known, so its new time of 15 is dropped and only order 4 goes in.
    auto more = entries(R"([{"time": 15, "orderId": 3}, {"time": 15, "orderId": 4}])");
    gifts.setGiftData(first);
    EXPECT_EQ(values(gifts.getGiftData(), "time"), "10 20 30 ");
    gifts.addGiftData(more);
    EXPECT_EQ(values(gifts.getGiftData(), "time"), "10 15 20 30 ");
    gifts.setGiftDataNext(true);
    gifts.setGiftDataNext(true);
    // The page starts at 1 and each true adds one; false leaves it.
    EXPECT_EQ(gifts.getGiftDataLastPage(), 3);
    gifts.setGiftDataNext(false);
    EXPECT_EQ(gifts.getGiftDataLastPage(), 3);
}

}  // namespace
