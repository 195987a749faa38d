/*
 * Taps through the guest book of the player's own farm and those of neighbours, then compares the
 * screen with the loaded entries and the requests sent. The tests share the fixture's town, where
 * each step builds on the state left by the one before. A restart in the middle of a test
 * separates what was saved from what was merely displayed. Scripted replies and forced rebuilds
 * bring in content and timing that tapping alone would not produce.
 */
#include "Neighbourhood.h"
#include "data/codes/SocialCodes.h"
#include "data/codes/texts/Players.h"
#include "ui/screens/UIManager.h"

namespace {

class GuestBook : public Neighbourhood {
protected:
    void openBook() { pressInTown("gnv_btnVisitor"); }
    // Counts the loaded entries, not the rows on screen, so the number doesn't depend on
    // scrolling.
    static int entries() { return dataManager()->getMsgDataCount(MessageList::kGuestBook); }
};

}  // namespace

TEST_F(GuestBook, TheOwnerWritesChangesPinsAndDeletesGuestBookEntries)
{
    openBook();
    ASSERT_EQ(entries(), 2);
    typeInto("diary_guest_btnWrite", "");
    EXPECT_TRUE(sent("setPost").empty());
    // The separators, the format specifier and the emoji must come back unchanged from every place
    // that handles the text.
    typeInto("diary_guest_btnWrite", "Hello, all | 100%s 🙂");
    EXPECT_TRUE(town->shows("Hello, all | 100%s 🙂"));
    press("diary_guest_btnNoticeUp");
    confirm();
    typeInto("diary_guest_btnModify", " Welcome!");  // the keyboard opens with the entry's old text
    EXPECT_EQ(all("Hello, all | 100%s 🙂 Welcome!").size(), 2u) << "the notice follows its entry";

    town.restart();
    openBook();
    EXPECT_EQ(all("Welcome!").size(), 2u);
    press("diary_guest_btnDel_D");
    confirm();
    EXPECT_EQ(all("Welcome!").size(), 1u) << "the notice stays";
    // Two entries at the start, one written and one deleted leave two.
    EXPECT_EQ(entries(), 2);
    press("diary_guest_btnDelAll");
    confirm();
    EXPECT_FALSE(town->shows("diary_guest_btnDelAll"));
    // Offsets go up from a node's centre, while pixelOf counts y downwards. The picture's top edge
    // must therefore have the greater y to lie below the notice.
    const Point belowNotice{0, -60}, pictureTop{0, 105};
    EXPECT_GT(pixelOf("diary_guest_lableDef", pictureTop).y, pixelOf("Welcome!", belowNotice).y);
    press("diary_guest_btnNoticeDel");
    confirm();
    EXPECT_FALSE(town->shows("Welcome!"));
}

TEST_F(GuestBook, ANoticeOfManyLinesLeavesRoomForThePictureOfTheEmptyBook)
{
    std::string notice;
    for (int i = 0; i < 140; ++i) notice += "田";
    openBook();
    typeInto("diary_guest_btnWrite", notice);
    press("diary_guest_btnNoticeUp");
    confirm();
    press("diary_guest_btnDelAll");
    confirm();
    // The label grows with its lines, so half its height is added to the margin: a height of 200
    // gives a point 146 below the centre.
    const Point belowNotice{0, -46 - town->find(notice)->getContentSize().height / 2}, pictureTop{0, 105};
    EXPECT_GT(pixelOf("diary_guest_lableDef", pictureTop).y, pixelOf(notice, belowNotice).y);
}

TEST_F(GuestBook, AnEntryIsKeptWhileThePlayerUsesAnotherAppAndDiscardedByTheBackKey)
{
    openBook();
    press("diary_guest_btnWrite");
    // Typed without a newline, which would finish the entry and send it.
    town->type("Half a sen");
    press("textEntry_bg");  // whoever taps the text hasn't finished it
    town->background();
    town->foreground();
    town->step(3);
    openBook();
    press("diary_guest_btnWrite");
    EXPECT_TRUE(town->shows("Half a sen"));
    town->back();
    press("diary_guest_btnWrite");
    EXPECT_FALSE(town->shows("Half a sen"));
    town->back();
    EXPECT_TRUE(sent("setPost").empty());
}

TEST_F(GuestBook, ANeighbourAnswersAGuestBookEntryLater)
{
    visit("Tom");
    press("gnv_btnVisitor");
    EXPECT_TRUE(town->shows(localeText(Text::kSecretEntry)));
    EXPECT_FALSE(town->shows("diary_guest_btnDel"));
    press("diary_guest_btnSecret");
    EXPECT_TRUE(town->shows(localeText(Text::kSecretsNeedMutualFriends)));
    confirm();
    typeInto("diary_guest_btnWrite", "Your rake is at my place.");
    EXPECT_EQ(all("diary_guest_btnModify_D").size(), 1u);

    town.wait(90);
    town.restart();
    EXPECT_TRUE(town->shows("gnv_lableGuestB"));
    openBook();
    EXPECT_TRUE(town->shows(", Farmer"));
    press("C_btnClose");
    EXPECT_FALSE(town->shows("gnv_lableGuestB"));
    // The second restart shows that reading the answer was saved, not just hidden until the next
    // login.
    town.restart();
    EXPECT_FALSE(town->shows("gnv_lableGuestB"));
}

TEST_F(GuestBook, TheNextGuestBookPageKeepsTheScrollPosition)
{
    visit("Ben");
    press("gnv_btnVisitor");
    ASSERT_EQ(entries(), 15);
    // Index 0 is the newest entry, at the top of the list. Its date would be visible again if
    // loading a page threw the list back to its start.
    const Dictionary* newest = dataManager()->getMsgDataList(MessageList::kGuestBook)->at<Dictionary>(0);
    const std::string date = Clock::local(newest->integer64("time"), "%m.%d");
    EXPECT_TRUE(town->shows(date));
    pullForMore({700, 690}, {700, 220});
    EXPECT_EQ(entries(), 17);
    EXPECT_FALSE(town->shows(date));
    pullForMore({700, 690}, {700, 220});
    // Two pulls make one request: after the last two entries have arrived, 15 + 2 = 17, another
    // pull asks for nothing.
    EXPECT_EQ(sent("getPost").size(), 1u);
}

TEST_F(GuestBook, LongGuestBookEntriesStayInTheirRows)
{
    // An empty text, one far too wide, and one that mixes Thai, an emoji, broken UTF-8 and format
    // characters.
    for (std::string text :
         {std::string(), std::string(10000, 'W'), std::string("ไร่🙂\xff\xc3 %s%n|,")}) {
        auto post = record(
            {{"postId", 1}, {"from", 88'000'000'001'001}, {"name", text}, {"text", text}, {"fpic", text}});
        replyOnce("getMyProfile", record({{"posts", listOf({post})}, {"notices", listOf({post})}}));
        openBook();
        Node* balloon = town->find("diary_guest_balOther");
        ASSERT_TRUE(balloon);
        const Rect box = balloon->getBoundingBox();
        // Labels and balloon are children of the same row, so their boxes share coordinates and
        // can be compared directly.
        for (auto& part : balloon->getParent()->getChildren()) {
            if (!as<Label>(part)) continue;
            const Rect label = part->getBoundingBox();
            EXPECT_TRUE(box.contains(label.origin) &&
                        box.contains(label.origin + Point{label.size.width, label.size.height}))
                << part->describe().substr(0, 20);
        }
        press("diary_guest_thumbUp");
        EXPECT_TRUE(sent("getFriendMiniProfile").empty()) << "the staff has no card";
        town->back();
    }
}

TEST_F(GuestBook, TheGuestBookCanBeRebuiltUnderAQuestionOrTheKeyboard)
{
    openBook();
    typeInto("diary_guest_btnWrite", "Mine");
    press("diary_guest_btnModify");
    // The rebuild replaces the rows while the keyboard is open; the text typed afterwards must
    // still reach the entry being changed.
    uiManager()->guestBookTableUpdate();
    town->type(", changed\n");
    town->step(1);
    EXPECT_TRUE(town->shows("Mine, changed"));
    press("diary_guest_btnDel_D");
    uiManager()->guestBookTableUpdate();
    confirm();
    EXPECT_EQ(entries(), 2);
    press("diary_guest_btnDelAll");
    uiManager()->guestBookTableUpdate();
    confirm();
    EXPECT_EQ(entries(), 0);
}
