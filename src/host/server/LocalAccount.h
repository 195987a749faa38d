#pragma once

#include <set>
#include <string>

#include "host/server/SavedDocument.h"
#include "villager/rules/VilBuffData.h"

class MapObj;

// The one player that the local game server knows: everything that it remembers, as it goes over the wire.
class LocalAccount : public SavedDocument {
public:
    explicit LocalAccount(std::string file);
    Dictionary* user() const { return root()->dictionary("userInfo"); }  // null before the first login
    std::string id() const { return user()->text("uid"); }
    bool skipsTutorial = false;  // for tests: a new player starts like one who has been here before

    // Parts of what is remembered; made when they are missing.
    Dictionary* part(const char* key) const;
    Array* list(const char* key) const;
    static Array* list(Dictionary* of, const char* key);
    int64_t nextNumber();       // one that nothing has yet
    Dictionary* today() const;  // forgotten at midnight
    int leftToday(const std::string& what, int most) const;
    int spendDaily(const std::string& what, int most);  // how many were left; 0: none, and none is spent

    // --- The purse. Currencies: G gold, C cash, H hearts, E experience, U farm stay tickets.
    int64_t has(const std::string& currency) const;
    bool pay(const std::string& currency, int64_t amount);   // false: it isn't there, and nothing is taken
    void give(const std::string& currency, int64_t amount);  // experience brings levels, and levels cash
    // Pays the first of its prices in these currencies that there is enough for. What has none at all is
    // free, unless it is sold for money.
    bool payFor(const MapObj* thing, const std::string& currencies);
    bool buy(const MapObj* thing, const std::string& currencies = "CHG");  // the same, from its level on
    Ref<Dictionary> purse();  // "userInfo" as every reply may carry it

    bool isMember() const;  // of the club
    void extendMembership(int days);

    // --- For an hour after a new level one pack is on sale, once.
    static constexpr int kSalePack = 41200;
    Dictionary* runningSale() const;  // null: none
    void endSale() { root()->remove("sale"); }

    // --- Stacks of one kind of thing, in "inven", "storage" or the wardrobe
    static constexpr const char* kWardrobe = "villagerWardrobe";
    int count(const char* place, int id) const;
    bool take(const char* place, int id, int amount);  // of any upgrade step, the lowest first
    bool take(const char* place, int id, int amount, int step);
    void put(const char* place, int id, int amount, int step = 0);
    // Of type a currency, I an object, P what it yields, VC an outfit.
    void reward(const std::string& type, int id, int amount);

    Dictionary* town(const std::string& id) const;

    // --- What the villagers' clothes add
    int withBuff(int amount, BUFF_TYPE kind) const;
    Ref<Array> clothesBuffs() const;  // "kind|value|value": each kind once, all its wearers together

private:
    void startSale(int level);

    bool levelRose_ = false;
};

bool hasPrice(const MapObj* thing);  // in gold, cash or hearts

// Lists of objects in their text form, by the number that each has.
namespace placed {
// What an object's text says without the tables, which the game hasn't loaded yet at a login.
struct Summary {
    int64_t uid;
    int type, id, state;
    int64_t start, end, expiry;

    bool isWitheredCrop() const;
};
std::vector<Summary> summaries(const Dictionary* town);

Ref<MapObj> find(const Array* list, int64_t uid);  // null when it isn't there
void put(Array* list, const MapObj* object);       // in place of the one with its number
bool remove(Array* list, int64_t uid);
void move(MapObj* object, const MapObj* place);
bool haveRoom(const Dictionary* town, const std::set<int64_t>& uids);  // on its land, and on nothing else
Array* listFor(Dictionary* town, const MapObj* object);                // floor tiles lie apart

}  // namespace placed
