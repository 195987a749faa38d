#pragma once

#include <set>
#include <string>

#include "data/records/VilBuffData.h"
#include "host/server/SavedDocument.h"

class MapObj;

// The account of the local game server's only player. It keeps all data in the form in which replies send
// them.
class LocalAccount : public SavedDocument {
public:
    explicit LocalAccount(std::string file);
    Dictionary* user() const { return root()->dictionary("userInfo"); }  // null before the first login
    std::string id() const { return user()->text("uid"); }
    void revert();               // returns to the last saved state
    bool skipsTutorial = false;  // for tests: a new player starts with the tutorial finished

    // Parts of the account; a missing part is created.
    Dictionary* part(const char* key) const;
    Array* list(const char* key) const;
    static Array* list(Dictionary* of, const char* key);
    int64_t nextNumber();       // a new unique number
    Dictionary* today() const;  // counts of the current day, cleared at midnight
    int leftToday(const std::string& what, int most) const;
    // Uses up one of the `most` times a day that `what` is allowed. Returns how many were left before; 0:
    // none.
    int spendDaily(const std::string& what, int most);

    // --- The purse. Currencies: G gold, C cash, H hearts, E experience, U farm stay tickets.
    int64_t has(const std::string& currency) const;
    // False: the player has too little, and nothing is taken.
    bool pay(const std::string& currency, int64_t amount);
    // Experience raises the level, and a new level brings cash.
    void give(const std::string& currency, int64_t amount);
    // Pays the object's price in the first of these currencies that the player has enough of. An object
    // without a price is free, unless it is sold for real money.
    bool payFor(const MapObj* thing, const std::string& currencies);
    // Like payFor, but refuses objects above the player's level.
    bool buy(const MapObj* thing, const std::string& currencies = "CHG");
    Ref<Dictionary> purse();  // "userInfo" with the balances, which any reply may carry

    bool isMember() const;  // of the members' club
    void extendMembership(int days);

    // --- The sale pack: offered once, for an hour after every fifth level from the tenth on
    static constexpr int kSalePack = 41200;
    // The game shows whole days and cuts off the rest. Terms of so many days last so much longer, to begin
    // with all of them.
    static constexpr int kExtraSeconds = 3600;
    Dictionary* runningSale() const;  // null when no sale is running
    void endSale() { root()->remove("sale"); }

    // --- Stacks of equal objects, in "inven", "storage" or the wardrobe
    static constexpr const char* kWardrobe = "villagerWardrobe";
    int count(const char* place, int id) const;
    // Takes objects of any upgrade step, the lowest step first.
    bool take(const char* place, int id, int amount);
    bool take(const char* place, int id, int amount, int step);
    void put(const char* place, int id, int amount, int step = 0);
    // `type`: a currency, I an object, P what the object yields, VC an outfit.
    void reward(const std::string& type, int id, int amount);

    Dictionary* town(const std::string& id) const;

    // --- Bonuses from the villagers' clothes
    int withBuff(int amount, BUFF_TYPE kind) const;
    // "kind|value|value", one text a kind, with the sum of all villagers' clothes
    Ref<Array> clothesBuffs() const;

private:
    void startSale(int level);

    bool levelRose_ = false;  // since the last purse()
};

bool hasPrice(const MapObj* thing);  // in gold, cash or hearts

// Lists of objects in their text form. Each object is identified by its `uid`.
namespace placed {
// The fields of an object's text that can be read without the tables: at a login the game hasn't loaded those
// yet.
struct Summary {
    int64_t uid;
    int type, id, state;
    int64_t start, end, expiry;

    bool isWitheredCrop() const;
};
std::vector<Summary> summaries(const Dictionary* town);
enum Field { kUid, kType, kObjectId, kBuilt, kState, kStart, kEnd, kExpiry };  // of an object's text

Ref<MapObj> find(const Array* list, int64_t uid);  // null when the list has no such object
void put(Array* list, const MapObj* object);       // replaces the object with the same uid
bool remove(Array* list, int64_t uid);
void move(MapObj* object, const MapObj* place);
// Whether these objects lie on the town's land and overlap nothing.
bool haveRoom(const Dictionary* town, const std::set<int64_t>& uids);
Array* listFor(Dictionary* town, const MapObj* object);  // floor tiles have a list of their own

}  // namespace placed
