/*
 * Plays the first start of the game up to the profile form and checks what the form shows and what
 * the server's account then holds. The fixture starts the game with an account that has yet to do
 * the tutorial and runs frames until the form is open. The tests find a field by the text it shows
 * at that moment, so each retype() has to name what the one before it left there. The server is
 * scripted through phone(): replies are queued or delayed before the step that asks for them.
 */
#include "Neighbourhood.h"
#include "data/records/social/PlatformUInfo.h"
#include "game/flow/GameManager.h"
#include "kit/Steps.h"
#include "ui/screens/UIManager.h"

namespace {

// The first start of the game, up to the profile form. The window isn't 640 high, so the scene is scaled.
class NewPlayer : public testing::Test, public testkit::Game {
protected:
    NewPlayer() : Game({1280, 720})
    {
        // The settings and the account are prepared before launch(), so that the start already
        // finds them.
        writeFile("assets/setting", R"({"languageset":"1","auto_login":"1"})");
        phone().server.account().skipsTutorial = false;
        launch();
        // The wait ends after 3000 frames without failing, so a form that never comes shows up in
        // the first steps of the test.
        for (int i = 0; i < 3000 && !shows("startProfile_bg"); ++i) frames(1);
    }

    void press(const std::string& what) { testkit::press(*this, what, 1); }

    // The field is named by the text or picture it shows now. After retype("M", "Marta") the next
    // call has to say "Marta".
    void retype(const std::string& field, const std::string& text)
    {
        press(field);
        // A failed ASSERT leaves only this helper; the calling test runs on.
        ASSERT_TRUE(TextField::focused());
        // Typing adds to what the field holds, so the old text is cleared first. The line break
        // ends the input, and the step leaves time for the answer about the name.
        TextField::focused()->setText("");
        type(text + "\n");
        step(1);
    }

    static std::string message(const char* code) { return dataManager()->getDefineString(code); }
    // Both conditions count: the start button has its picture and nothing grey is shown.
    bool canStart() const { return shows("startProfile_btnStart_D@2x.png") && !shows("grey"); }
    // Read from the server's account, so the checks see what was stored there and not what the
    // form holds.
    Dictionary* user() { return phone().server.account().user(); }
};

}  // namespace

TEST_F(NewPlayer, ANewPlayerFillsInTheFormAndPlaysUnderThatName)
{
    Node* panel = find("startProfile_bg");
    ASSERT_TRUE(panel);
    // The middle of a 1280 x 720 window is at 640, 360, so the scaled panel has to be centred.
    EXPECT_NEAR(panel->convertToWorldSpace(fromMiddle(0, 0).on(panel)).x, 640, 1);
    EXPECT_NEAR(panel->convertToWorldSpace(fromMiddle(0, 0).on(panel)).y, 360, 1);
    EXPECT_FALSE(shows("write_alert_bg"));
    press("startProfile_btnStart");
    EXPECT_TRUE(shows(message("D020"))) << "the grey button says what is missing";
    retype(message("D033"), "M");
    EXPECT_TRUE(shows(message("D020")));
    retype("M", "Marta");
    EXPECT_TRUE(shows(message("D019")));
    EXPECT_FALSE(canStart());
    // The 13 characters are accepted but cut to 10: the account gets "Wilhelmina" below.
    retype("Marta", "Wilhelmina II");
    EXPECT_FALSE(shows("write_alert_bg"));
    EXPECT_TRUE(canStart());

    // An unknown recommender blocks the start even though the name is fine.
    retype(message("D032"), "Nemo");
    EXPECT_TRUE(shows(message("D052")));
    EXPECT_FALSE(canStart());
    retype("Nemo", "Tom");
    // Quotes with backslashes, a bar, a placeholder and Korean letters could each be damaged on
    // the way; the check of "word" below wants them unchanged.
    retype("startProfile_btnTodayMent", R"(Say \"hi\" | 50%s, 농장)");
    EXPECT_TRUE(shows("41")) << "characters left";
    press("startProfile_btnGenderMale");
    drag(232, 570, 232, 470, 1.5f);
    step(2);

    press("startProfile_btnStart");
    // Declining the question about the recommender must store nothing, so the nick is still
    // "Farmer".
    press("notifSelect_btnCancle");
    EXPECT_EQ(user()->text("nick"), "Farmer");
    press("startProfile_btnStart");
    press("notifSelect_btnOk");
    EXPECT_TRUE(gameManager()->getPlayingIntro());
    EXPECT_EQ(user()->text("nick"), "Wilhelmina");
    EXPECT_EQ(user()->text("word"), R"(Say \"hi\" | 50%s, 농장)");
    EXPECT_EQ(user()->text("sex"), "M");
    EXPECT_EQ(user()->text("birth"), "20040101");
    // The form takes the name "Tom", but the account keeps his id.
    EXPECT_EQ(phone().server.account().root()->text("recommendedBy"), "2002");
    EXPECT_EQ(dataManager()->getMyUserName(), "Wilhelmina");
}

TEST_F(NewPlayer, ANameIsCheckedWhileItIsTyped)
{
    press(message("D033"));
    // One letter is too short for a name, but no alert may appear while the player is still
    // typing.
    type("P");
    step(1);
    EXPECT_FALSE(canStart());
    EXPECT_FALSE(shows("write_alert_bg"));
    // Added to the "P" this gives "Polly". Without a line break the input stays open, so the
    // button has to follow the typing itself.
    type("olly");
    step(1);
    EXPECT_TRUE(canStart());
    // Five backspaces empty the field again.
    type("\b\b\b\b\b");
    step(1);
    EXPECT_FALSE(canStart());
}

TEST_F(NewPlayer, TheNewPlayerFormStaysOpenWhenTheServerRefusesTheName)
{
    retype(message("D033"), "Jo");
    retype(message("D032"), "Tom");
    retype("Tom", "");
    // Two levels above the picture is the node that holds all these boxes. Activating each one
    // leaves out gender and birthday, which are then sent as "N" and "00000000".
    for (Node* box : find("startProfile_chkNot")->getParent()->getParent()->getChildren())
        as<MenuItem>(box)->activate();
    phone().server.replyOnce("setNewProfile", R"({"retv":"false","data":{"errcode":"ER002"}})");
    // Drops the requests made so far, so that only those of the start button are counted.
    requests();
    press("startProfile_btnStart");
    auto asked = requests();
    ASSERT_EQ(asked.size(), 1u);
    EXPECT_TRUE(contains(asked[0], R"("sex":"N","birth":"00000000")")) << asked[0];
    EXPECT_FALSE(contains(asked[0], "fuid"));
    EXPECT_TRUE(shows(message("D019")));
    EXPECT_FALSE(canStart());
}

TEST_F(NewPlayer, ARecommendersIdCanExceed32Bits)
{
    retype(message("D033"), "Jo");
    // Queued before the recommender is typed, because that input sends the question. The id is far
    // above 4294967295, the largest 32-bit number, and would be cut in such a variable.
    phone().server.replyOnce("checkuserseq",
                             R"({"retv":"true","data":{"is_member":"1","fuid":"88000000000123"}})");
    retype(message("D032"), "Far");
    press("startProfile_btnStart");
    requests();
    press("notifSelect_btnOk");
    EXPECT_TRUE(contains(requests().at(0), R"("fuid":"88000000000123")"));
}

TEST_F(NewPlayer, ARecommenderAddsAFriendOnlyWhenTheServerConfirmsIt)
{
    retype(message("D033"), "Jo");
    // Small letters and a trailing space still have to find Tom, or the question answered below
    // would not come.
    retype(message("D032"), "tom ");
    press("startProfile_btnStart");
    press("notifSelect_btnOk");
    passIntro();
    for (int i = 0; i < 6000 && !gameManager()->isDataReady(); ++i) frames(1);
    step(3);
    // A friend who is counted but isn't in the list, or the reverse, would make the two differ.
    EXPECT_EQ(dataManager()->getFriendCount(), dataManager()->getFriendsInfo()->count());
}

TEST_F(NewPlayer, ATapOnStartRightAfterTypingDoesNotLoseTheRecommender)
{
    retype(message("D033"), "Jo");
    press(message("D032"));
    type("Tom\n");
    // No step lies between the line break and this tap, so the answer about Tom may still be on
    // its way. The tap must not start the game without him; the second one asks about him.
    press("startProfile_btnStart");
    EXPECT_FALSE(gameManager()->getPlayingIntro());
    press("startProfile_btnStart");
    press("notifSelect_btnOk");
    EXPECT_EQ(phone().server.account().root()->text("recommendedBy"), "2002");
}

TEST_F(NewPlayer, LateAnswersAboutFormerNamesAreIgnored)
{
    // Replies now take longer than retype() waits, so the answer about "Joy" comes when the field
    // already holds "J". If it were applied, the one-letter name could start the game.
    phone().platform.script.replyDelay = 3;
    retype(message("D033"), "Joy");
    retype("Joy", "J");
    step(4);
    EXPECT_FALSE(canStart());
    retype("J", "Jo");
    retype(message("D032"), "Tom");
    // The answer that finds Tom arrives after the field was emptied and must not bring him back.
    retype("Tom", "");
    step(5);
    press("startProfile_btnStart");
    EXPECT_FALSE(shows("notifSelect_btnOk")) << "asks about a recommender";
    EXPECT_EQ(phone().server.account().root()->text("recommendedBy"), "");
}

TEST_F(NewPlayer, TwoTapsOnStartBeginTheGameOnce)
{
    retype(message("D033"), "Jo");
    commands();
    auto* start = as<MenuItem>(find("startProfile_btnStart_D")->getParent());
    // Activating the item directly leaves no frame between the taps, so the second one comes
    // before the form can react to the first.
    for (int i = 0; i < 2; ++i) start->activate();
    step(1);
    EXPECT_EQ(std::ranges::count_if(commands(), [](auto& one) { return contains(one, "50737"); }), 1);
}

TEST_F(NewPlayer, AGuestCannotEditTheProfileForm)
{
    dataManager()->setGuestMode(true);
    // The name has 12 characters and the form shows the first 10, "Guest12345"; the check below
    // makes sure that the 11th is missing.
    uiManager()->openNewProfileView(make<PlatformUInfo>("7", "Guest1234567").get());
    step(1);
    EXPECT_TRUE(canStart());
    EXPECT_FALSE(shows("Guest123456"));
    for (auto [field, why] :
         {std::pair<std::string, const char*>{"Guest12345", "D039"}, {message("D032"), "D041"}}) {
        press(field);
        EXPECT_TRUE(shows(message(why)));
        EXPECT_FALSE(TextField::focused());
        // Closes the message, so that it isn't in the way of the next field.
        press("notifSelect_btnOk");
    }
}
