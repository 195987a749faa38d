/*
 * Answers the game's encrypted requests inside the process. answer() decrypts and parses a
 * request, reply() runs the act between two saves of the account, and perform() finds the act in
 * the table that the constructor filled. A success passes through complete(), which adds the data
 * that replies share; a refusal puts the account back to the save before the act. Uploaded
 * pictures take a path of their own, through keepPicture() and file().
 */
#include "host/server/LocalGameServer.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <utility>

#include "data/codes/texts/Start.h"
#include "data/files/JsonUtil.h"
#include "engine/core/Clock.h"
#include "engine/io/Files.h"
#include "host/server/LocalTutorial.h"

namespace {
constexpr const char* kBeforeLogin[] = {"setLogin", "getpolicy", "getguestkey", "chkauthchange"};
// The phone's store goes on with the purchase when these replies arrive. If the game were killed before the
// account is written, the player would have paid for nothing. So there is no answer when that fails.
constexpr const char* kPurchaseActs[] = {"andBuyBegin", "andBuyCash", "andBackEndBuy"};
}  // namespace

std::string serverTime() { return std::to_string(Clock::now().seconds); }

// Decodes one byte at a time, so a letter of several UTF-8 bytes comes out whole. "a%20b+c"
// becomes "a b c"; a '%' without two hex digits after it stays, so "100%" is unchanged.
std::string typedText(std::string_view sent)
{
    std::string text;
    for (size_t i = 0; i < sent.size(); ++i) {
        bool escaped = sent[i] == '%' && i + 2 < sent.size() &&
                       std::isxdigit(static_cast<uint8_t>(sent[i + 1])) &&
                       std::isxdigit(static_cast<uint8_t>(sent[i + 2]));
        if (escaped) {
            text += static_cast<char>(std::strtol(std::string(sent.substr(i + 1, 2)).c_str(), nullptr, 16));
            i += 2;
        } else {
            text += sent[i] == '+' ? ' ' : sent[i];
        }
    }
    return text;
}

// `place` is a default argument, so it names the line of the caller. cantPay() and unknown() hand
// on their own, or the log would point into this file instead of at the act.
LocalReply LocalReply::refusal(const std::string& code, const std::string& message, Place place)
{
    return {false, record({{"errcode", code}, {"message", message}}), place};
}

LocalReply LocalReply::cantPay(Place place)
{
    return refusal(ErrorCode::kRefused, StartText::kNotEnough, place);
}
LocalReply LocalReply::unknown(Place place)
{
    return refusal(ErrorCode::kRefused, StartText::kNotPossible, place);
}

// folder_ is declared before account_ in the class, so it is set when the account's path is built
// from it.
LocalGameServer::LocalGameServer(const std::string& folder)
    : folder_(folder + "server/"), account_(folder_ + "account.json")
{
    for (auto* add : {addLoginActs, addFieldActs, addTownActs, addShopActs, addBoxActs, addStoreActs,
                      addQuestActs, addTrainActs, addVillagerActs, addFriendActs, addProfileActs,
                      addMessageActs, addGuestBookActs, addStayActs, addMarketActs, addCookActs}) {
        add(acts_);
    }
}

std::string LocalGameServer::answer(const std::string& request)
{
    if (unreachable || account_.isUnreadable()) return {};
    auto envelope = JsonUtil::parse(cipher_.getDecryptWithRandomKey(request));
    Dictionary* parameters = envelope ? envelope->dictionary("param") : nullptr;
    if (!parameters) {
        logLine("local server: a request that can't be read");
        return {};
    }
    std::string act = envelope->text("act");
    if (Journal::recording) requests_.add(act + " " + JsonUtil::makeString(parameters));
    // A prepared reply goes out once and as it is: the act isn't run, and the text is neither
    // changed by tamper nor encrypted. Several for one act go out in the order in which they were
    // added.
    if (auto prepared = prepared_.extract(act)) return prepared.mapped();
    std::string text = reply(act, *parameters);
    if (text.empty()) return {};
    if (tamper) tamper(text);
    return cipher_.getEncryptWithRandomKey(text);
}

std::string LocalGameServer::reply(const std::string& act, const Dictionary& parameters)
{
    account_.save();  // the state to return to when the act is refused
    LocalReply result = perform(act, parameters);
    if (result.done) {
        // complete() works on the player's quests, listings and purse, so it is left out when an
        // act before login succeeds without a user.
        if (account_.user()) complete(act, parameters, *result.data);
    } else {
        account_.revert();
        const std::string line = act + " " + result.data->text("errcode");
        refusals_.add(line);
        const std::string file = result.refusedAt.file_name();
        logLine("local server: refused %s at %s:%d", line, file.substr(file.rfind('/') + 1),
                int(result.refusedAt.line()));
    }
    auto envelope = record({{"retv", result.done ? "true" : "false"}, {"data", result.data}});
    account_.change();
    account_.save();
    if (std::ranges::find(kPurchaseActs, act) != std::end(kPurchaseActs)) {
        account_.finish();
        if (account_.hasFailed()) return {};
    }
    return JsonUtil::makeString(envelope);
}

LocalReply LocalGameServer::perform(const std::string& act, const Dictionary& parameters)
{
    auto found = acts_.find(act);
    if (found == acts_.end()) {
        logLine("local server: unknown act \"%s\"", act);
        return LocalReply::refusal(ErrorCode::kNoReply);
    }
    bool open = std::ranges::find(kBeforeLogin, act) != std::end(kBeforeLogin);
    if (!open && !account_.user()) return LocalReply::refusal(ErrorCode::kLogin);
    // Counted down after the two checks above, so an act that is unknown or comes before the login
    // doesn't use one up.
    if (refusalsToCome > 0 && !open) {
        --refusalsToCome;
        return LocalReply::unknown();
    }
    LocalReply result = found->second(account_, parameters);
    if (result.done && account_.user()) local_tutorial::noteAct(account_, act, parameters);
    return result;
}

// Handles the parameters that every act may carry, and adds the data that every reply may carry.
void LocalGameServer::complete(const std::string& act, const Dictionary& parameters, Dictionary& data)
{
    auto* progress = parameters.array("questInfo");
    noteQuestProgress(account_, progress);
    // The game's list of quests shows what is done only when a reply brings the quests.
    const bool listChanges = (progress && progress->count() > 0) || needsRecount(account_, act);
    // The progress sent with the request has been noted by now, so the list is built from the new
    // state.
    if (!data.has("questInfo") && listChanges) data.set("questInfo", openQuests(account_));
    sellListings(account_);  // so that the reply tells of the letter about it
    writeUnread(account_, data);
    // An act that wrote its own "userInfo" keeps it. Otherwise the purse is read last, after the
    // sales and the quest progress have had their effect on the account.
    if (data.has("userInfo")) return;
    auto purse = account_.purse();
    if (purse->boolean("lvup") && !data.has("questInfo")) data.set("questInfo", openQuests(account_));
    data.set("userInfo", purse);
}

std::vector<std::string> LocalGameServer::takeRequests() { return requests_.take(); }
std::vector<std::string> LocalGameServer::takeRefusals() { return refusals_.take(); }

std::optional<std::string> LocalGameServer::file(const std::string& address) const
{
    std::string start = std::string(kAddress) + "/";
    if (!address.starts_with(start)) return {};
    std::string name = address.substr(start.size());
    if (name.find('/') != std::string::npos) return {};
    // The folder comes first, so an uploaded photo wins over a picture of the app. Without an
    // upload, "thum_5_1.jpg" is looked up as "photo_5_1.png".
    if (auto uploaded = Files::shared().read(folder_ + name)) return uploaded;
    // The neighbours' photos are pictures of the app. The small and the large photo are the same file.
    if (name.ends_with(".jpg")) name = "photo_" + replaceAll(replaceAll(name, "thum_", ""), ".jpg", ".png");
    return Files::shared().read(name);
}

std::string LocalGameServer::photoAddress(int64_t player, int slot)
{
    return formatText("%s/thum_%lld_%d.jpg", kAddress, player, slot);
}

// The game expects a small picture at the address with "thum_". Here both addresses have the same picture.
Ref<Dictionary> LocalGameServer::keepPicture(int slot, const std::string& bytes)
{
    Dictionary* user = account_.user();
    if (!user) return {};
    std::string name = formatText("%s_%d.jpg", user->text("uid"), slot);
    // For uid 7 and slot 2 this writes 7_2.jpg and thum_7_2.jpg. The address below ends in the
    // second name, which file() then finds.
    for (auto& each : {name, "thum_" + name}) Files::shared().write(folder_ + each, bytes);

    std::string address = photoAddress(user->integer64("uid"), slot);
    account_.part("photos")->set(std::to_string(slot), address);
    if (user->text("pic").empty()) user->set("pic", address);
    // Changes by acts are saved in reply(). This method runs outside it and has to save its change
    // itself.
    account_.change();
    account_.save();
    return record({{"pic", address}, {"picthum", address}});
}
