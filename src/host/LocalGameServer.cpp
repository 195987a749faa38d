/*
 * Answers the game's encrypted requests inside the process. answer() decrypts a request and
 * records it, reply() runs the act of that name on the one account, and the result goes back
 * encrypted. Pictures take a separate way: keepPicture stores them under the server's folder, and
 * file() finds them by address.
 */
#include "host/LocalGameServer.h"

#include <utility>

#include "data/JsonUtil.h"
#include "engine/Files.h"

LocalReply LocalReply::refusal(const std::string& code, const std::string& message)
{
    auto data = make<Dictionary>();
    data->set("errcode", code);
    data->set("message", message);
    return {false, std::move(data)};
}

// account_ needs the finished folder_, so folder_ must stay declared before it. The given folder
// has to end with a slash.
LocalGameServer::LocalGameServer(const std::string& folder)
    : folder_(folder + "server/"), account_(folder_ + "account.json")
{
    addLoginActs(acts_);
}

std::string LocalGameServer::answer(const std::string& request)
{
    if (unreachable) return {};
    auto envelope = JsonUtil::parse(cipher_.getDecryptWithRandomKey(request));
    Dictionary* parameters = envelope ? envelope->dictionary("param") : nullptr;
    if (!parameters) {
        log("local server: a request that can't be read");
        return {};
    }
    std::string act = envelope->text("act");
    requests_.push_back(act + " " + JsonUtil::makeString(parameters));
    // A prepared reply is used once, in the order added, and goes out without encryption; the act
    // itself doesn't run.
    if (auto prepared = prepared_.extract(act)) return prepared.mapped();
    return cipher_.getEncryptWithRandomKey(reply(act, *parameters));
}

std::string LocalGameServer::reply(const std::string& act, const Dictionary& parameters)
{
    auto found = acts_.find(act);
    if (found == acts_.end()) log("local server: unknown act \"%s\"", act);
    // An unknown act is refused with ER000, so the game still gets a readable reply.
    LocalReply result =
        found == acts_.end() ? LocalReply::refusal("ER000") : found->second(account_, parameters);

    auto reply = make<Dictionary>();
    reply->set("retv", result.done ? "true" : "false");
    reply->set("data", result.data);
    return JsonUtil::makeString(reply);
}

std::vector<std::string> LocalGameServer::takeRequests() { return std::exchange(requests_, {}); }

std::optional<std::string> LocalGameServer::file(const std::string& address) const
{
    std::string start = std::string(kAddress) + "/";
    if (!address.starts_with(start)) return {};
    std::string name = address.substr(start.size());
    if (name.find('/') != std::string::npos) return {};
    // An uploaded photo wins over an app picture of the same name.
    auto photo = Files::shared().read(folder_ + name);
    return photo ? photo : Files::shared().read(name);
}

// The small picture is the one at the address with "thum_"; here both are the same.
Ref<Dictionary> LocalGameServer::keepPicture(int slot, const std::string& bytes)
{
    Dictionary* user = account_.user();
    if (!user) return {};
    // For uid "1001" and slot 2 the files are "1001_2.jpg" and "thum_1001_2.jpg"; a new picture
    // for the slot replaces both.
    std::string name = format("%s_%d.jpg", user->text("uid"), slot);
    for (auto& each : {name, "thum_" + name}) Files::shared().write(folder_ + each, bytes);

    std::string address = std::string(kAddress) + "/thum_" + name;
    // The profile lies beside userInfo in the account, so setLogin sends it along. It holds one
    // picture, the last one uploaded to any slot.
    Ref<Dictionary> profile = account_.root()->dictionary("profile");
    if (!profile) account_.root()->set("profile", profile = make<Dictionary>());
    profile->set("pic", address);
    profile->set("picthum", address);
    account_.change();
    return profile;
}
