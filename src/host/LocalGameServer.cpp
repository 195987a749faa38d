#include "host/LocalGameServer.h"

#include <utility>

#include "data/JsonUtil.h"

LocalReply LocalReply::refusal(const std::string& code, const std::string& message)
{
    auto data = make<Dictionary>();
    data->set("errcode", code);
    data->set("message", message);
    return {false, std::move(data)};
}

LocalGameServer::LocalGameServer(const std::string& folder) : account_(folder + "server/account.json")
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
    if (auto prepared = prepared_.extract(act)) return prepared.mapped();
    return cipher_.getEncryptWithRandomKey(reply(act, *parameters));
}

std::string LocalGameServer::reply(const std::string& act, const Dictionary& parameters)
{
    auto found = acts_.find(act);
    if (found == acts_.end()) log("local server: unknown act \"%s\"", act);
    LocalReply result =
        found == acts_.end() ? LocalReply::refusal("ER000") : found->second(account_, parameters);

    auto reply = make<Dictionary>();
    reply->set("retv", result.done ? "true" : "false");
    reply->set("data", result.data);
    return JsonUtil::makeString(reply);
}

std::vector<std::string> LocalGameServer::takeRequests() { return std::exchange(requests_, {}); }
