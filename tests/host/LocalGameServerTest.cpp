/*
 * Talks to the local game server without the game's transport and checks its replies, its log and
 * the files it leaves. The fixture's ask encrypts a body, hands it to the server and parses the
 * decrypted reply, while tests about unreadable input call answer themselves. The server keeps its
 * account in the world's folder, so a second server made with the same folder continues where the
 * first one ended. One test goes further and lets the game's own store build the town that the
 * login sends.
 */
#include "host/server/LocalGameServer.h"

#include <gtest/gtest.h>

#include "data/files/JsonUtil.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/io/Files.h"
#include "kit/Game.h"

namespace {

class LocalGameServerTest : public testing::Test {
protected:
    testkit::World world;
    AESUtil cipher;

    // Expects a reply that decrypts to a JSON object. An opening brace in the raw reply would mean
    // that it was sent as plain text.
    Ref<Dictionary> ask(LocalGameServer& server, const std::string& body)
    {
        std::string reply = server.answer(cipher.getEncryptWithRandomKey(body));
        EXPECT_EQ(reply.find('{'), std::string::npos);
        return JsonUtil::parse(cipher.getDecryptWithRandomKey(reply));
    }
    static constexpr const char* kLogin = R"({"act":"setLogin","param":{"kakaoID":"77"}})";
};

}  // namespace

TEST_F(LocalGameServerTest, TheAccountIsKeptAfterARestartOfTheServer)
{
    {
        // The inner block destroys this server before the next one opens the same folder.
        LocalGameServer server(world.folder());
        auto reply = ask(server, kLogin);
        ASSERT_EQ(reply->text("retv"), "true");
        Dictionary* data = reply->dictionary("data");
        Dictionary* user = data->dictionary("userInfo");
        EXPECT_EQ(data->text("serverTime"), "1714996800");
        EXPECT_GT(user->integer("gold"), 0) << "nothing is unpacked yet";
        // The user names a host by its key, and the key must lead to an address in the list that
        // came along.
        EXPECT_FALSE(data->dictionary("hosts")->text(user->text("host")).empty());
        server.account().user()->set("gold", "123");
        // The line above edits the dictionary directly, so the account has to be told that
        // something changed. No save follows here, and the value must still survive the end of the
        // server.
        server.account().change();
    }
    LocalGameServer server(world.folder());
    EXPECT_EQ(ask(server, kLogin)->dictionary("data")->dictionary("userInfo")->text("gold"), "123");
}

// Uses the app's own tables, so that the test fails when the first town doesn't fit them.
TEST_F(LocalGameServerTest, TheGameBuildsANewPlayersTownAsTheServerSendsIt)
{
    world.installAssets();
    LocalGameServer server(world.folder());
    auto reply = ask(server, kLogin);
    Dictionary* data = reply->dictionary("data");
    Dictionary* user = data->dictionary("userInfo");
    Array* sent = user->array("town")->at<Dictionary>(0)->array("mapInfo");

    auto* store = dataManager();
    // The tables come first, then the hosts and the user, and the town is built last from what
    // these brought.
    store->initAESGameData();
    store->setKDHost(data->dictionary("hosts"));
    ASSERT_TRUE(store->setUserInfo(user));
    store->updateTownData();
    Array* standing = store->getMapInfo();
    ASSERT_EQ(standing->count(), sent->count());
    for (auto& object : *standing) {
        // The order of the objects may differ. Equal counts, and a matching text for each object
        // that stands, are enough.
        std::string text = as<MapObj>(object)->getObjectString();
        EXPECT_TRUE(std::ranges::any_of(*sent, [&](auto& one) { return textOf(one.get()) == text; })) << text;
    }
    EXPECT_GE(store->getEcoPoint(), store->getUsedEcoPoint());
}

TEST_F(LocalGameServerTest, TheLoginWorksWithoutTheServersTexts)
{
    // Looks for the app's files in the world's folder, into which this test installs no assets.
    Files::shared().setAppFolder(world.folder());
    LocalGameServer server(world.folder());
    EXPECT_EQ(ask(server, kLogin)->text("retv"), "true");
}

TEST_F(LocalGameServerTest, ARefusalLogsItsActAndTheSourceThatRefusedIt)
{
    LocalGameServer server(world.folder());
    ask(server, kLogin);
    // Starts after the login, so that the log holds just what the refused act writes.
    testing::internal::CaptureStderr();
    ask(server, R"({"act":"delMsg","param":{"msgId":"404"}})");
    const std::string log = testing::internal::GetCapturedStderr();
    EXPECT_TRUE(contains(log, "delMsg") && contains(log, "LocalGameServerMessage.cpp:")) << log;
}

TEST_F(LocalGameServerTest, UnknownAndUnreadableRequestsAreRefused)
{
    LocalGameServer server(world.folder());
    auto unknown = ask(server, R"({"act":"flyToTheMoon","param":{"a":"1"}})");
    EXPECT_EQ(unknown->text("retv"), "false");
    EXPECT_EQ(unknown->dictionary("data")->text("errcode"), "ER000");
    // A login without an id is refused, too, but as a readable request it gets a proper reply.
    EXPECT_EQ(ask(server, R"({"act":"setLogin","param":{}})")->text("retv"), "false");

    EXPECT_EQ(server.answer("no cipher text"), "");
    EXPECT_EQ(server.answer(""), "");
    // This decrypts well and is valid JSON, but an array instead of an object, so the answer is
    // empty as well.
    EXPECT_EQ(server.answer(cipher.getEncryptWithRandomKey("[1,2]")), "");
    // The list contains the two requests that could be read, even though they were refused, and
    // none of the three unreadable ones.
    EXPECT_EQ(server.takeRequests(), (std::vector<std::string>{R"(flyToTheMoon {"a":"1"})", "setLogin {}"}));
    server.unreachable = true;
    EXPECT_EQ(server.answer(cipher.getEncryptWithRandomKey(kLogin)), "");
}

TEST_F(LocalGameServerTest, ADamagedAccountIsKeptBesideTheNewOne)
{
    // The text breaks off in the middle of an object, so it can't be parsed.
    world.writeFile("server/account.json", R"({"userInfo":{"gold":)");
    LocalGameServer server(world.folder());
    EXPECT_EQ(ask(server, kLogin)->text("retv"), "true");
    // Writes the new account first, so that the check below also shows that saving leaves the
    // damaged copy alone.
    server.account().save();
    EXPECT_EQ(Files::shared().read(world.folder() + "server/account.json.damaged"),
              R"({"userInfo":{"gold":)");
}

TEST_F(LocalGameServerTest, TheServerOffersOnlyItsOwnFiles)
{
    LocalGameServer server(world.folder());
    ask(server, kLogin);
    // The returned profile contains the address under which the picture can be fetched.
    auto profile = server.keepPicture(2, "photo");
    EXPECT_EQ(server.file(profile->text("picthum")), "photo");
    std::string address = LocalGameServer::kAddress;
    // The address begins like the server's own, but the path leads up and out of the pictures to
    // the account.
    EXPECT_FALSE(server.file(address + "/../account.json"));
    EXPECT_FALSE(server.file(address + "/nothing.jpg"));
    EXPECT_FALSE(server.file("http://elsewhere/thum_1001_2.jpg"));
}
