#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "data/AESUtil.h"
#include "host/LocalAccount.h"

// What the server answers to one act: the data of a success, or the reason of a refusal.
struct LocalReply {
    bool done = true;
    Ref<Dictionary> data;

    static LocalReply success(Ref<Dictionary> data) { return {true, std::move(data)}; }
    static LocalReply refusal(const std::string& code, const std::string& message = {});
};

using LocalAct = std::function<LocalReply(LocalAccount& account, const Dictionary& parameters)>;
using LocalActs = std::map<std::string, LocalAct>;

// Every file of acts adds its own, and LocalGameServer.cpp lists the files.
void addLoginActs(LocalActs& acts);

// The game server of a game without a network: reads the same encrypted requests as the real one, keeps one
// account and answers each act in the form that the game reads.
class LocalGameServer {
public:
    static constexpr const char* kAddress = "http://game.tillhaven.local";  // never leaves the process

    explicit LocalGameServer(const std::string& folder);  // of the player's data

    std::string answer(const std::string& request);  // cipher text to cipher text; "" when it can't be read

    // Files that it offers under its own address: uploaded photos, and the app's pictures by name.
    std::optional<std::string> file(const std::string& address) const;
    Ref<Dictionary> keepPicture(int slot, const std::string& bytes);  // the changed profile

    LocalAccount& account() { return account_; }
    std::vector<std::string> takeRequests();  // since the last look, as "act {parameters}"

    // For tests: the next reply to this act, as it stands.
    void replyOnce(const std::string& act, const std::string& reply) { prepared_.emplace(act, reply); }
    bool unreachable = false;

private:
    std::string reply(const std::string& act, const Dictionary& parameters);

    std::string folder_;
    AESUtil cipher_;
    LocalAccount account_;
    LocalActs acts_;
    std::vector<std::string> requests_;
    std::multimap<std::string, std::string> prepared_;
};
