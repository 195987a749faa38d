/*
 * Sends the game's commands through the tovak functions of the native bridge and compares the text
 * lines with which a Phone's platform replies. A command is queued, then platform.update() and a
 * step of the world let its replies out, and takeAnswers() hands them over and empties the list.
 * The tests steer success and failure through the platform's script: connection, login, purchase,
 * downloads and delay. Restarting builds a new Phone over the same folder, so whatever it still
 * knows afterwards was kept in files there.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "data/codes/Languages.h"
#include "data/store/DataManager.h"
#include "data/util/Util.h"
#include "engine/io/Files.h"
#include "engine/scene/Director.h"
#include "game/bridge/NativeBridge.h"
#include "host/phone/Phone.h"
#include "kit/Game.h"

namespace {

using Lines = std::vector<std::string>;

class DesktopPlatformTest : public testing::Test {
protected:
    testkit::World world;
    // Declared after the world, so it is destroyed first, while the world still exists. A test may
    // reset it to leave the bridge without a platform.
    std::unique_ptr<Phone> phone;

    DesktopPlatformTest()
    {
        world.writeFile("phone.json", "{}");  // with this file the player isn't new
        restart();
    }
    // Starts the platform without delivering its replies to the game, which would send further commands.
    void restart()
    {
        // Ends the old Phone before the new one is built. Assignment alone would construct the
        // second over the same folder while the first still lives.
        phone.reset();
        phone = std::make_unique<Phone>(world.folder());
        phone->platform.deliversToGame = false;
    }
    PlatformScript& script() { return phone->platform.script; }

    // Lets the waiting replies out and returns them in order. It fails if a reply was already
    // there, so a test must collect the replies to one command before it calls this for the next.
    Lines answers()
    {
        EXPECT_EQ(phone->platform.takeAnswers(), Lines{});  // the platform never replies within the call
        phone->platform.update();
        world.step();
        return phone->platform.takeAnswers();
    }
    // Sends a command with no text or one text, and returns the replies.
    Lines ask(const std::string& command) { return tovakCallbackJNIString(command), answers(); }
    Lines ask(const std::string& command, const std::string& a)
    {
        // The comma runs the command first and drops its result, so a refused command shows up
        // here as missing or different replies.
        return tovakCallbackJNISS(command, a), answers();
    }
};

// The quotes around the braces belong to the text: the reply puts the JSON between quotes without
// escaping those inside it.
const std::string kUser = R"("{"id":"10000000","name":"Farmer"}")";
const std::string kFacebookUser = R"("{"id":"10000001","name":"Farmer"}")";

}  // namespace

// The number after nativePlatformUserInfo tells whether somebody is logged in, and the last one is
// 1 when the question names a provider other than the player's. After the Facebook login,
// device_userinfo therefore ends in 1 and facebook_userinfo in 0, and logging out of Facebook
// leaves the device logged out as well.
TEST_F(DesktopPlatformTest, LoginIsRememberedUntilLogout)
{
    EXPECT_EQ(ask("device_userinfo"), Lines{R"(nativePlatformUserInfo 0 "" 0)"});
    EXPECT_EQ(ask("device_login", "4"), (Lines{"nativeSetAuthType 0", "nativeRegisterResult 1 0"}));
    EXPECT_EQ(ask("device_userinfo"), Lines{"nativePlatformUserInfo 1 " + kUser + " 0"});
    EXPECT_GE(tovakStringCallbackJNIString("device_auth_token").size(), 2u);

    // The game asks for the device's login, and the reply says that the player uses another provider.
    EXPECT_EQ(ask("facebook_login", "4"), (Lines{"nativeSetAuthType 1", "nativeRegisterResult 1 0"}));
    restart();
    EXPECT_EQ(ask("device_userinfo"), Lines{"nativePlatformUserInfo 1 " + kFacebookUser + " 1"});
    EXPECT_EQ(ask("facebook_userinfo"), Lines{"nativePlatformUserInfo 1 " + kFacebookUser + " 0"});

    EXPECT_EQ(ask("facebook_logout"), Lines{"nativeLogoutResult 1 0"});
    EXPECT_EQ(ask("device_userinfo"), Lines{R"(nativePlatformUserInfo 0 "" 0)"});
    EXPECT_EQ(tovakStringCallbackJNIString("device_auth_token"), "");
}

// Collects four texts per player: the user info reply, the token, the uuid and the MAC address.
// They must be the same after a restart and differ from those of the other player.
TEST_F(DesktopPlatformTest, EveryNewPlayerGetsADifferentIdentity)
{
    std::set<std::string> known;
    for (int player = 1; player <= 2; ++player) {
        // The Phone has to end before its files go, or it could still write its state after they
        // were removed.
        phone.reset();
        for (const char* file : {"phone.json", "phone.json.previous"})
            std::filesystem::remove(world.folder() + file);
        Lines first;
        for (bool again : {false, true}) {
            restart();
            // Logging in happens in the first pass alone; the second has to find the login in the
            // files.
            if (!again) ask("device_login", "4");
            Lines now = ask("device_userinfo");
            for (const char* question : {"device_auth_token", "get_uuid", "get_macaddress"})
                now.push_back(tovakStringCallbackJNIString(question));
            if (again)
                EXPECT_EQ(now, first);
            else
                first = now;
        }
        // insert() gives false for a text that is already known, so a repeat fails both between
        // the two players and among the four texts of one: eight different ones are needed.
        for (auto& name : first) EXPECT_TRUE(known.insert(name).second) << name;
    }
}

TEST_F(DesktopPlatformTest, APlayerFolderWithADotInItsPathWorks)
{
    // The player's folder now ends in "./", so the same path written with the dot must count as
    // inside it, while the path through ".." must be refused.
    phone = std::make_unique<Phone>(world.folder() + "./");
    EXPECT_TRUE(tovakCallbackJNISS("common_mkdir", world.folder() + "./pictures/town"));
    EXPECT_TRUE(std::filesystem::is_directory(world.folder() + "pictures/town"));
    EXPECT_FALSE(tovakCallbackJNISS("common_mkdir", world.folder() + "../outside"));
}

TEST_F(DesktopPlatformTest, UploadingAPhotoToARemoteServerIsReportedAsFailed)
{
    const std::string photo = world.writeFile("photo.jpg", "a photo");
    // Nothing is expected to listen on port 1, so the connection is refused on this machine and
    // the test needs no network.
    phone->platform.remoteServer = "http://localhost:1";
    tovakCallbackJNI(4, 1001, "http://localhost:1", photo);
    EXPECT_EQ(answers(), Lines{"nativeFileUploadResult 0"});
}

// Sends each command once with a connection and once without. A null in `fails` means that the
// reply stays as in `works`, and a null in both means that no reply comes at all, as for
// set_platform_id.
TEST_F(DesktopPlatformTest, EveryRequestGetsExactlyOneReplyAlsoWhenItFails)
{
    struct Case {
        const char* command;
        const char* works;
        const char* fails;
    };
    for (auto& [command, works, fails] : std::vector<Case>{
             {"reload_device_login", "nativeRegisterResult 1 0", nullptr},
             {"state_change_auth", "nativeRegisterResult 1 0", nullptr},
             {"change_device", "nativeSuccessChangeDevice", nullptr},
             {"device_unregister", "nativeUnRegisterResult 1 0", nullptr},
             {"facebook_send_message", "nativePlatformSendMessageResult 1 0",
              "nativePlatformSendMessageResult 0 0"},
             {"facebook_send_invite_message", "nativePlatformSendInviteMessageResult 1 0",
              "nativePlatformSendInviteMessageResult 0 0"},
             {"facebook_invite_dialog", "nativeInviteResult 1", "nativeInviteResult 0"},
             {"facebook_post", "nativePlatformPostWithImageResult 1 1",
              "nativePlatformPostWithImageResult 0 1"},
             {"facebook_wall", "nativePlatformPostWithImageResult 1 0",
              "nativePlatformPostWithImageResult 0 0"},
             {"set_platform_id", nullptr, nullptr},
         }) {
        script().connection = 1;
        tovakCallbackJNISSSS(command, "Y", "b", "c");
        Lines given = answers();
        // The last line is the one compared, because a request may bring others before it, as a
        // login does with nativeSetAuthType.
        EXPECT_EQ(given.empty() ? "" : given.back(), works ? works : "") << command;
        script().connection = 0;
        tovakCallbackJNISSSS(command, "Y", "b", "c");
        given = answers();
        // Without a connection facebook_invite_dialog must end in "nativeInviteResult 0",
        // change_device falls back to its usual reply, and set_platform_id to the empty text.
        EXPECT_EQ(given.empty() ? "" : given.back(), fails ? fails : works ? works : "") << command;
    }
    // The loop has left the connection at 0. A failed login sends its result alone, without the
    // nativeSetAuthType line that goes before a successful one.
    EXPECT_EQ(ask("device_login", "4"), Lines{"nativeRegisterResult 0 1"});
    // With the connection back, the refusal that follows can come from loginWorks alone.
    script().connection = 1;
    script().loginWorks = false;
    EXPECT_EQ(ask("google_login", "4"), Lines{"nativeRegisterResult 0 1"});
}

// One request is made before the pause and one during it. Neither may be answered while paused,
// and neither may be lost: both replies come after resume(), in the order of the requests.
TEST_F(DesktopPlatformTest, RepliesWaitWhileTheAppIsInTheBackground)
{
    tovakCallbackJNIString("device_userinfo");
    Director::shared().pause();
    tovakCallbackJNIString("change_device");
    world.frames(3);
    EXPECT_EQ(phone->platform.takeAnswers(), Lines{});
    Director::shared().resume();
    EXPECT_EQ(answers(), (Lines{R"(nativePlatformUserInfo 0 "" 0)", "nativeSuccessChangeDevice"}));
}

// A cancelled and an interrupted purchase send the same failure reply, but the interrupted one is
// owned nevertheless. Code 12 lists it after a restart, code 14 consumes it, and from then on code
// 12 finds nothing.
TEST_F(DesktopPlatformTest, APurchaseStaysOwnedUntilItIsConsumed)
{
    auto buy = [&] { return tovakCallbackJNISSSS("inapp_purchase", "41001", "key", "T7"), answers(); };
    auto code = [&](int number, const std::string& a) {
        return tovakCallbackJNI(number, 0, a, ""), answers();
    };
    script().purchase = PlatformScript::Purchase::Cancelled;
    EXPECT_EQ(buy(), Lines{R"(nativeSetGiftEndPurchaseFail "T7")"});
    EXPECT_EQ(code(12, "a long enough key"), Lines{});

    script().purchase = PlatformScript::Purchase::Interrupted;
    EXPECT_EQ(buy(), Lines{R"(nativeSetGiftEndPurchaseFail "T7")"});
    restart();
    const std::string purchase =
        R"({"orderId":"desktop.1","productId":"41001","purchaseTime":"1714996800050","developerPayload":"T7"})";
    Lines owned = code(12, "a long enough key");
    ASSERT_EQ(owned.size(), 1u);
    // Just the order and product are compared, since the purchase time in the reply isn't set by
    // this test.
    EXPECT_NE(owned[0].find(R"("orderId":"desktop.1","productId":"41001")"), std::string::npos) << owned[0];

    Lines consumed = code(14, purchase);
    EXPECT_EQ(consumed, Lines{"navtivesetConsumeBackEndFinished \"" + purchase + R"(" "USD" "US" 1)"});
    EXPECT_EQ(code(12, "a long enough key"), Lines{});
    // The purchase is gone by now, so consuming it once more is still answered, but with 0 at the
    // end instead of 1.
    EXPECT_EQ(code(11, purchase), Lines{"navtivesetConsumeFinished \"" + purchase + R"(" "USD" "US" 0)"});
}

// The purchase has to reach the file before it is confirmed. If it stayed in memory after the
// failed write, code 12 would list it at the end.
TEST_F(DesktopPlatformTest, NothingIsSoldThatTheStoreWouldForget)
{
    const std::string blocked = world.folder() + "phone.json.new";  // a folder where the new file is to go
    // The folder inside keeps `blocked` from being empty, so it can't simply be removed or
    // replaced by a file of that name.
    std::filesystem::create_directories(blocked + "/full");
    tovakCallbackJNISSSS("inapp_purchase", "41001", "key", "T7");
    EXPECT_EQ(answers(), Lines{R"(nativeSetGiftEndPurchaseFail "T7")"});
    std::filesystem::remove_all(blocked);
    tovakCallbackJNI(12, 0, "a long enough key", "");
    EXPECT_EQ(answers(), Lines{});
}

// The game gets the same report for success, failure and refusal, with the number 12 it sent
// along. What really happened can therefore be seen just in the files.
TEST_F(DesktopPlatformTest, DownloadsEndWithOneReportAndNeverLeaveTheirFolder)
{
    std::string here = LocalGameServer::kAddress;
    world.writeFile("server/thum_9.jpg", "picture");
    auto fetch = [&](const std::string& url, const std::string& name) {
        tovakCallbackJNISSSL("thumnail_download", url, name, 12);
        return answers();
    };
    const Lines done{"nativethumbnailDownloadComplete 12"};
    std::string cached = world.folder() + "assets/cache/thum_9.jpg";

    EXPECT_EQ(fetch(here + "/thum_9.jpg", "thum_9.jpg"), done);
    EXPECT_EQ(Files::shared().read(cached), "picture");
    // Other schemes are answered but not fetched, and the picture from the download before has to
    // stay as it was.
    EXPECT_EQ(fetch("file:///etc/passwd", "thum_9.jpg"), done);
    EXPECT_EQ(fetch("ftp://host/thum_9.jpg", "thum_9.jpg"), done);
    EXPECT_EQ(Files::shared().read(cached), "picture");
    // Names that hold a separator, lead upwards or are empty get a report but no file. From
    // assets/cache, "../setting" would end up as assets/setting.
    for (const char* name : {"../setting", "a/b.jpg", "..", "", "..\\x"}) {
        EXPECT_EQ(fetch(here + "/thum_9.jpg", name), done) << name;
    }
    EXPECT_FALSE(Files::shared().exists(world.folder() + "assets/setting"));

    script().downloadsWork = false;
    EXPECT_EQ(fetch(here + "/thum_9.jpg", "thum_9.jpg"), done);
    EXPECT_FALSE(Files::shared().exists(cached));  // the old picture must not remain

    script().downloadsWork = true;
    // fetch() looks for the reply once, but a real connection attempt may take longer to fail, so
    // this one is polled.
    tovakCallbackJNISSSL("thumnail_download", "http://127.0.0.1:1/thum_9.jpg", "thum_9.jpg", 12);
    Lines ended;
    EXPECT_TRUE(world.waitFor([&] { return !(ended = answers()).empty(); }));
    EXPECT_EQ(ended, done);
    EXPECT_FALSE(Files::shared().exists(cached));
    // A second report for the same download would show up here.
    EXPECT_EQ(answers(), Lines{});
}

TEST_F(DesktopPlatformTest, OnlyWebAddressesAreOpened)
{
    Lines opened;
    // Replaces the opening of a browser by a list, so the test sees the exact text: "$(id)" must
    // arrive unchanged.
    phone->platform.openAddress = [&](const std::string& address) { opened.push_back(address); };
    for (const char* address :
         {"https://example.org/?a=$(id)", "http://example.org", "file:///etc/passwd", "mailto:x", "-h", ""}) {
        tovakCallbackJNISS("open_browser_url", address);
        tovakCallbackJNISS("open_webview_url", address);
    }
    // Six addresses go through two commands, and four of the twelve calls get through.
    EXPECT_EQ(opened, (Lines{"https://example.org/?a=$(id)", "https://example.org/?a=$(id)",
                             "http://example.org", "http://example.org"}));
    // The last open_webview_url of the loop had an empty address, and after it no webview counts
    // as open, although earlier ones were opened.
    EXPECT_FALSE(tovakCallbackJNIString("checkWebviewOpen"));
    tovakCallbackJNISS("open_webview_url", "http://example.org");
    EXPECT_TRUE(tovakCallbackJNIString("checkWebviewOpen"));
    phone->platform.closeWebview();
    EXPECT_FALSE(tovakCallbackJNIString("checkWebviewOpen"));
}

TEST_F(DesktopPlatformTest, QuestionsForTextsAndNumbersAreAnsweredAtOnce)
{
    for (auto [digits, grouped] :
         {std::pair{"9999", "9,999"}, {"12345", "12,345"}, {"999999", "999,999"}, {"1000000", "1,000,000"}}) {
        EXPECT_EQ(tovakStringCallbackJNISS("get_currency_format", digits), grouped);
    }
    // Lengths and positions count characters, not bytes: two Korean letters, a space and three
    // Thai signs make 6, though they take 16 bytes in UTF-8.
    EXPECT_EQ(tovakIntCallbackJNISS("get_string_length", "농장 ไร่"), 6);
    EXPECT_EQ(tovakStringCallbackJNISSII("sub_string", "농장지기의 하루", 0, 3), "농장지");
    // A range that reaches past the end is cut to the text.
    EXPECT_EQ(tovakStringCallbackJNISSII("sub_string", "ab", 0, 7), "ab");
    EXPECT_EQ(tovakIntCallbackJNIString("get_internet_connection"), 1);

    EXPECT_EQ(tovakStringCallbackJNIString("unknown"), "");
    EXPECT_EQ(tovakIntCallbackJNIString("unknown"), -1);
    EXPECT_FALSE(tovakCallbackJNIString("unknown"));
    EXPECT_EQ(phone->platform.takeCommands().back(), "unknown");
    // Without a platform, commands that worked above give the same results as an unknown one: an
    // empty text, -1 or false.
    phone.reset();  // the bridge has no platform now
    EXPECT_EQ(tovakStringCallbackJNISS("get_currency_format", "9999"), "");
    EXPECT_EQ(tovakIntCallbackJNIString("get_internet_connection"), -1);
    EXPECT_FALSE(tovakRequestJNI("a", "b", "c"));
}

TEST_F(DesktopPlatformTest, LargeNumbersAreGroupedAsTheGamesLanguageWritesThem)
{
    // The French separator is a no-break space, so a number isn't torn apart at the end of a line.
    for (auto [language, grouped] : {std::pair{Language::kEnglish, "284,500"},
                                     {Language::kGerman, "284.500"},
                                     {Language::kFrench, "284\u00a0500"},
                                     {Language::kThai, "284,500"}}) {
        dataManager()->setLanguage(language);
        EXPECT_EQ(getCurrencyFormat(284500), grouped);
    }
}

TEST_F(DesktopPlatformTest, DelayedRepliesArriveInTheOrderOfTheirRequests)
{
    auto ids = [&] {
        Lines found;
        // Cuts a reply before its first empty text, which leaves the function's name and the
        // request's id. A reply without one is kept whole.
        for (auto& answer : phone->platform.takeAnswers())
            found.push_back(answer.substr(0, answer.find(" \"\"")));
        return found;
    };
    auto wait = [&](float seconds) {
        world.step(seconds);
        phone->platform.update();
        world.step();
        return ids();
    };
    auto ask = [&](const char* id, float delay) {
        // The delay is fixed when the request is made: "first" keeps its 2 seconds although the
        // script says 0 right afterwards.
        script().replyDelay = delay;
        phone->platform.request("http://game", id, "unreadable");
    };
    ask("first", 2);
    ask("second", 0);
    // "second" is due at once but waits behind "first". After 1.5 + 0.6 = 2.1 seconds both are let
    // out together.
    EXPECT_EQ(wait(1.5f), Lines{});
    EXPECT_EQ(wait(0.6f), (Lines{R"(nativerequestComplete "first")", R"(nativerequestComplete "second")"}));

    ask("third", 2);
    // If a reply waited just for its due time, "third" would hang for as long as the clock was set
    // back. It has to come although no two seconds have passed.
    world.setClock(1);  // the clock is set far back
    EXPECT_EQ(wait(0), Lines{R"(nativerequestComplete "third")"});
}
