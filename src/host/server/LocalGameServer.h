#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/codes/ErrorCodes.h"
#include "data/codes/texts/Start.h"
#include "data/files/AESUtil.h"
#include "engine/core/Journal.h"
#include "host/server/LocalAccount.h"
#include "host/server/Records.h"

// What the server answers to one act: the data of a success, or the reason of a refusal.
struct LocalReply {
    bool done = true;
    Ref<Dictionary> data;

    static LocalReply success(Ref<Dictionary> data = make<Dictionary>()) { return {true, std::move(data)}; }
    static LocalReply refusal(const std::string& code, const std::string& message = {});
    static LocalReply cantPay();  // of money, hearts or things
    static LocalReply unknown();  // asks for something that isn't there
};

using LocalAct = std::function<LocalReply(LocalAccount& account, const Dictionary& parameters)>;
using LocalActs = std::map<std::string, LocalAct>;

// Adds acts that the game applies before it asks. Their refusals make it log in again, which undoes them.
void addAppliedActs(LocalActs& acts, const LocalActs& applied);

// Every file of acts adds its own, and LocalGameServer.cpp lists the files. An act is only called for a
// player who has logged in, and what it has changed is forgotten when it refuses.
void addLoginActs(LocalActs& acts);
void addFieldActs(LocalActs& acts);
void addTownActs(LocalActs& acts);
void addShopActs(LocalActs& acts);
void addBoxActs(LocalActs& acts);
void addStoreActs(LocalActs& acts);
void addQuestActs(LocalActs& acts);
void addTrainActs(LocalActs& acts);
void addVillagerActs(LocalActs& acts);
void addFriendActs(LocalActs& acts);
void addProfileActs(LocalActs& acts);
void addMessageActs(LocalActs& acts);
void addGuestBookActs(LocalActs& acts);
void addStayActs(LocalActs& acts);
void addMarketActs(LocalActs& acts);
void addCookActs(LocalActs& acts);

// What login and reload replies hold of each subject, written by the file that has its acts.
Ref<Array> openQuests(LocalAccount& account);
void noteQuestProgress(LocalAccount& account, const Array* records);
// What the player owns or holds, the game counts only when it gets the quests: true when this act's reply
// should bring them.
bool needsRecount(LocalAccount& account, const std::string& act);
void countForQuests(LocalAccount& account, ARTICLE_CODE code);  // what the game leaves to the server
void writeTrains(LocalAccount& account, Dictionary& data);
void writeVillagers(LocalAccount& account, Dictionary& data);
bool hasVillager(LocalAccount& account, const std::string& id);
void giveVillager(LocalAccount& account, const std::string& id);  // nothing when it lives here already
void writeFriends(LocalAccount& account, Dictionary& data);
void writeMessages(LocalAccount& account, Dictionary& data);
void writeStays(LocalAccount& account, Dictionary& data, const char* listKey);
// After "userInfo" was written.
void writeNeighbourStays(LocalAccount& account, const std::string& host, Dictionary& data);
int staysLeftWith(const LocalAccount& account, const std::string& host);  // today
void endStay(LocalAccount& account, int64_t objectUid);  // its guest leaves, and its PIN is forgotten
Ref<Dictionary> coupleInfo(LocalAccount& account);
void writeGuestBook(LocalAccount& account, const std::string& owner, Dictionary& data);
void writeGuestBookNews(LocalAccount& account, Dictionary& data);
Ref<Array> stallOf(LocalAccount& account, const std::string& owner);
// Those that a neighbour has bought by now; the money comes by post.
void sellListings(LocalAccount& account);
void writeSearchTime(LocalAccount& account, Dictionary& data);
void writeKitchen(LocalAccount& account, Dictionary& data);
void writeCoupons(LocalAccount& account, Dictionary& data);
void giveCoupon(LocalAccount& account, const MapObj* coupon);
void rewardOffer(LocalAccount& account);  // the player has done what the offer wall asks
bool hasOpenPurchase(LocalAccount& account);
void writeOffers(LocalAccount& account, Dictionary& data);

// A message of the message centre, with something to take out of it. Type: N news, G and R gifts, Q question.
struct LocalGift {
    std::string type;  // as of LocalAccount::reward; "": nothing
    int id = 0, amount = 0;
};
void writeMessage(LocalAccount& account, const std::string& type, const std::string& title,
                  const std::string& text, const LocalGift& gift = {});

std::string serverTime();                      // seconds
std::string typedText(std::string_view sent);  // what a player wrote, as it was before it was URL-encoded

// The game server of a game without a network: reads the same encrypted requests as the real one, keeps one
// account and answers each act in the form that the game reads.
class LocalGameServer {
public:
    static constexpr const char* kAddress = "http://game.tillhaven.local";  // never leaves the process

    explicit LocalGameServer(const std::string& folder);  // of the player's data

    std::string answer(const std::string& request);  // cipher text to cipher text; "" when it can't be read

    // Files that it offers under its own address: uploaded photos, and the app's pictures by name.
    std::optional<std::string> file(const std::string& address) const;
    static std::string photoAddress(int64_t player, int slot);        // of the small picture
    Ref<Dictionary> keepPicture(int slot, const std::string& bytes);  // the changed profile

    LocalAccount& account() { return account_; }
    const LocalActs& acts() const { return acts_; }
    std::vector<std::string> takeRequests();  // since the last look, as "act {parameters}"
    std::vector<std::string> takeRefusals();  // of those, as "act code"

    // For tests: the next reply to this act, as it stands.
    void replyOnce(const std::string& act, const std::string& reply) { prepared_.emplace(act, reply); }
    void dropReplies() { prepared_.clear(); }        // that nobody asked for
    std::function<void(std::string& reply)> tamper;  // may change any reply on its way
    bool unreachable = false;
    int refusalsToCome = 0;  // so many of the next acts are refused as if they couldn't be paid

private:
    std::string reply(const std::string& act, const Dictionary& parameters);
    LocalReply perform(const std::string& act, const Dictionary& parameters);
    void complete(const std::string& act, const Dictionary& parameters, Dictionary& data);

    std::string folder_;
    AESUtil cipher_;
    LocalAccount account_;
    LocalActs acts_;
    Journal requests_, refusals_;
    std::multimap<std::string, std::string> prepared_;
};
