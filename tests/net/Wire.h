/*
 * Replaces the platform side of the game, so that tests see each request in plain form and decide
 * when it is answered. The game hands over an encrypted body, which request decrypts and stores in
 * sent; reply passes a text back under the stored id, as the phone would. Online adds a logged-in
 * player around it.
 */
#pragma once

#include <gtest/gtest.h>

#include <vector>

#include "game/bridge/PlatformSide.h"
#include "game/bridge/tovakNative.h"
#include "game/flow/GameManager.h"
#include "kit/Player.h"
#include "net/transport/RequestManager.h"

// Stands in for the phone's side and the game server: records all requests, and replies when the test says
// so.
class Wire : public PlatformSide {
public:
    struct Sent {
        std::string url, id, act;
        Ref<Dictionary> params;
    };
    Wire() { use(this); }
    ~Wire() override { use(nullptr); }

    void code(int code, int, const std::string& text, const std::string&) override
    {
        commands.push_back({std::to_string(code), {text}, {}});
    }
    bool command(const PlatformCommand& command) override
    {
        commands.push_back(command);
        return true;
    }
    std::string askText(const PlatformCommand& command) override
    {
        return command.texts.empty() ? "" : command.texts[0];
    }
    int askNumber(const PlatformCommand&) override { return 1; }
    bool request(const std::string& url, const std::string& id, const std::string& body) override
    {
        auto envelope = JsonUtil::parse(gameManager()->getDecryptWithRandomKey(body));
        EXPECT_TRUE(envelope) << "not encrypted as the server expects it";
        // A body that can't be read fails the test and isn't stored, so the indexes for reply
        // count readable requests only.
        if (envelope) sent.push_back({url, id, envelope->text("act"), envelope->dictionary("param")});
        return true;
    }
    // By default this answers the latest request, so one must have been sent before. The text goes
    // out as given, without encryption.
    void reply(const std::string& text, size_t to = SIZE_MAX)
    {
        tovakNative::nativerequestComplete(to == SIZE_MAX ? sent.back().id : sent.at(to).id, text);
    }

    std::vector<Sent> sent;
    std::vector<PlatformCommand> commands;
};

// A player who has logged in, without a town on the screen.
class Online : public testing::Test, public testkit::Player {
protected:
    Online()
    {
        // The wire member is constructed before this body runs, so it already receives whatever
        // the login sends.
        login();
        store().setAccessToken("token");
    }
    static DataManager& store() { return *dataManager(); }
    static RequestManager& requests() { return *gameManager()->getRequestManager(); }

    Wire wire;
};
