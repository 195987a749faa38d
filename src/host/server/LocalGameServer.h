#pragma once

#include <functional>
#include <map>
#include <optional>
#include <source_location>
#include <string>
#include <string_view>
#include <vector>

#include "data/codes/ErrorCodes.h"
#include "data/codes/texts/Start.h"
#include "data/files/AESUtil.h"
#include "engine/core/Journal.h"
#include "host/server/LocalAccount.h"
#include "host/server/Records.h"

struct LocalNeighbour;

// The server's reply to one act: the data of a success, or the reason of a refusal.
struct LocalReply {
    bool done = true;
    Ref<Dictionary> data;

    std::source_location refusedAt = {};  // for the log

    using Place = std::source_location;
    static LocalReply success(Ref<Dictionary> data = make<Dictionary>()) { return {true, std::move(data)}; }
    static LocalReply refusal(const std::string& code, const std::string& message = {},
                              Place place = Place::current());
    static LocalReply cantPay(Place place = Place::current());  // the player lacks money, hearts or goods
    static LocalReply unknown(Place place = Place::current());  // the act names something that doesn't exist
};

using LocalAct = std::function<LocalReply(LocalAccount& account, const Dictionary& parameters)>;
using LocalActs = std::map<std::string, LocalAct>;

// Every source file with acts adds its own, and LocalGameServer.cpp lists these functions. An act is only
// called for a player who has logged in. When an act refuses, its changes to the account are undone.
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

// These write the parts of the login and reload replies. Each is defined in the source file of its acts.
Ref<Array> openQuests(LocalAccount& account);
void noteQuestProgress(LocalAccount& account, const Array* records);
// Some tasks count what the player owns, and the game counts them only when it receives the list of quests.
// Returns whether the reply to this act should bring that list.
bool needsRecount(LocalAccount& account, const std::string& act);
// Counts one for the open tasks that only the server can count.
void countForQuests(LocalAccount& account, ARTICLE_CODE code);
void countVisit(LocalAccount& account, const std::string& id);  // also marks the neighbour as visited today
void writeTrains(LocalAccount& account, Dictionary& data);
// `drawsActions`: also draws a new day's actions, which the game reads only after a login or a reload.
void writeVillagers(LocalAccount& account, Dictionary& data, bool drawsActions = false);
bool hasVillager(LocalAccount& account, const std::string& id);
// Does nothing when the villager lives in the town already.
void giveVillager(LocalAccount& account, const std::string& id);
void writeFriends(LocalAccount& account, Dictionary& data);
int heartsLeftWith(const LocalAccount& account, const std::string& id);  // for today
bool isBlocked(const LocalAccount& account, const std::string& id);
// The uids of today's visitors.
Array* visitorsOfToday(LocalAccount& account);
void noteVisitor(LocalAccount& account, const LocalNeighbour& who);
// The next neighbour in turn who isn't blocked; null when the player has blocked all of them. receiveVisitor
// also counts the neighbour among today's visitors.
const LocalNeighbour* unblockedInTurn(const LocalAccount& account, int64_t turn);
const LocalNeighbour* receiveVisitor(LocalAccount& account, int64_t turn);
void writeMessages(LocalAccount& account, Dictionary& data);
void writeUnread(const LocalAccount& account, Dictionary& data);  // the number of new messages
void writeStays(LocalAccount& account, Dictionary& data, const char* listKey);
// Call this after "userInfo" was written.
void writeNeighbourStays(LocalAccount& account, const std::string& host, Dictionary& data);
int staysLeftWith(const LocalAccount& account, const std::string& host);  // for today
void endStay(LocalAccount& account, int64_t objectUid);  // removes the guest and the PIN of this object
// Ends the couple with this neighbour, removes the proposals between them and the player, and sends the
// neighbour away from factories where the player hasn't accepted the stay yet.
void separateFrom(LocalAccount& account, const std::string& id);
Ref<Dictionary> coupleInfo(LocalAccount& account);
bool isPartner(const LocalAccount& account, const std::string& id);
void writeGuestBook(LocalAccount& account, const std::string& owner, Dictionary& data);
void writeGuestBookNews(LocalAccount& account, Dictionary& data);
Ref<Array> stallOf(LocalAccount& account, const std::string& owner);
inline constexpr int64_t kSellsLatest = 4 * 3600;  // seconds until a neighbour has bought any listing
// Sells the listings that a neighbour has bought by now. The money comes by letter.
void sellListings(LocalAccount& account);
void writeSearchTime(LocalAccount& account, Dictionary& data);
void writeKitchen(LocalAccount& account, Dictionary& data);
void writeCoupons(LocalAccount& account, Dictionary& data);
void giveCoupon(LocalAccount& account, const MapObj* coupon);
void giveCoupons(LocalAccount& account, int id, int amount);
// Seconds between two free videos
inline constexpr int64_t kVideoRest = 600;
void rewardOffer(LocalAccount& account);  // pays the reward for completing an offer of the offer wall
bool hasOpenPurchase(LocalAccount& account);
void writeOffers(LocalAccount& account, Dictionary& data);

// A message of the message centre with a present. Its type is a MessageLetter (data/codes/RewardLetters.h).
struct LocalGift {
    std::string type;  // as in LocalAccount::reward; "": no present
    int id = 0, amount = 0;
};
void writeMessage(LocalAccount& account, const std::string& type, const std::string& title,
                  const std::string& text, const LocalGift& gift = {});
// A neighbour's message without a present; the guide reads its text out when it is taken. A lasting note can
// be read again.
void writeNote(LocalAccount& account, const LocalNeighbour& from, const std::string& text,
               bool lasting = false);

std::string serverTime();  // in seconds
// Decodes a text that the player wrote and the game URL-encoded.
std::string typedText(std::string_view sent);

// The built-in game server, for playing without a network. It reads the same encrypted requests as a remote
// server, keeps one account, and replies to each act in the form that the game reads.
class LocalGameServer {
public:
    // Requests to this address never leave the process.
    static constexpr const char* kAddress = "http://game.tillhaven.local";

    explicit LocalGameServer(const std::string& folder);  // `folder`: of the player's data

    // Takes and returns cipher text; "" when the request can't be read.
    std::string answer(const std::string& request);

    // The file at an address of this server: an uploaded photo, or a picture of the app by its name.
    std::optional<std::string> file(const std::string& address) const;
    static std::string photoAddress(int64_t player, int slot);        // the address of the small picture
    Ref<Dictionary> keepPicture(int slot, const std::string& bytes);  // returns the changed profile

    LocalAccount& account() { return account_; }
    const LocalActs& acts() const { return acts_; }
    std::vector<std::string> takeRequests();  // since the last call, as "act {parameters}"
    std::vector<std::string> takeRefusals();  // the refused requests since the last call, as "act code"

    // For tests: sends this text as the next reply to the act.
    void replyOnce(const std::string& act, const std::string& reply) { prepared_.emplace(act, reply); }
    void dropReplies() { prepared_.clear(); }        // removes the replies that weren't used
    std::function<void(std::string& reply)> tamper;  // for tests: may change any reply before it is sent
    bool unreachable = false;
    int refusalsToCome = 0;  // for tests: refuses this many of the next acts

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
