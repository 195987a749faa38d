#pragma once

#include <functional>
#include <set>
#include <string>
#include <vector>

#include "kit/Town.h"

class THArticle;

// A player who completes quests by taps alone. Whatever a quest needs comes first: the farmer grows
// ingredients, earns gold, and buys eco points and land. It throws an exception when it can't continue or the
// server refuses a request.
class Farmer {
public:
    explicit Farmer(testkit::Town& town);

    // --- Quests (FarmerQuests.cpp)
    void playUntil(int level);  // plays until the farmer has this level and has completed the quests up to it
    void doWeeklyMissions();
    void passTaskForCash();
    void sendTrain();
    void cookInAHurry();

    // Uses one of the features below, then restarts the game to check that nothing has changed.
    void use(const std::string& feature, void (Farmer::*taps)());
    std::set<std::string> actsNeverAsked() const;  // the server's acts that the game hasn't sent so far

    // --- Features of the player's town (FarmerHome.cpp)
    void addFields();
    void useVault();
    void growLandmark();
    void workAllFieldsAtOnce();
    void runThemePark();
    void settleNextTown();
    void improveAndHurryBakery();
    void changeScenery();
    void useStorage();
    void changeHouseSkin();
    void meetVillagers();
    void dressVillager();
    void changeLanguage();

    // --- Features of the shops (FarmerShops.cpp)
    void takeOffers();
    void openBoxes();
    void trade();
    void useCoupons();
    void joinClub();
    void sendGifts();
    void keepStall();

    // --- Features with friends and neighbours (FarmerFriends.cpp)
    void stayWithFriends();
    void hostGuests();
    void proposeAndPart();
    void acceptProposal();
    void keepGuestBook();
    void keepPhotos();
    void sortFriends();
    void inviteContacts();

    // Restarts the game, and checks that the player's possessions are the same as before.
    void comeBack(int64_t secondsAway = 0);
    void closeWindows();  // also accepts the presents that they offer

private:
    // --- Taps and drags (FarmerHands.cpp)
    void press(const std::string& textOrPicture);
    void press(std::initializer_list<std::string> inTurn);
    bool pressIfShown(const std::string& textOrPicture);
    void pressInTown(const std::string& button);
    void pressTool(const std::string& button);
    Node* findInList(const std::string& textOrPicture);
    void pressOnCard(const std::string& name, const std::string& button);
    void write(const std::string& button, const std::string& text);
    void typePin(const std::string& digits);
    void pressInList(const std::string& textOrPicture, float above = 0);
    Point pixelOf(const Node* node, Point fromItsMiddle = {}) const;
    void tapAt(const Node* node, Point fromItsMiddle = {});
    void slide(Point from, Point way);
    void pullForMore(Point from, Point to);
    void pinch(float from, float to);
    bool touch(const TillhavenObject* object);
    void tapObject(int id);
    void repeatUntil(const std::string& goal, const std::function<bool()>& reached,
                     const std::function<void()>& attempt, int most = 30);
    void askServer();
    void expect(bool isSo, const std::string& what) const;
    [[noreturn]] void giveUp(const std::string& why) const;

    // --- The player's town (FarmerTown.cpp)
    static Ref<MapObj> record(int id);
    static Ref<MapObj> makerOf(int goods);
    static Ref<MapObj> bestOnSale(const std::function<double(const MapObj&)>& worth);
    static std::vector<Ref<TillhavenObject>> objects(const std::function<bool(const MapObj&)>& wanted);
    static std::vector<Ref<TillhavenObject>> objects(int id);
    static int held(int goods);
    static int level();
    static int stored(int id);
    void openShop(const std::vector<std::string>& tabs);
    void openHouse(const std::string& tab);
    void chooseInShop(const MapObj& item);
    void buy(int id, int count = 1);
    void dragToFreeGround();
    void putDown();
    void edit(int id, const std::string& button);
    void afford(const MapObj& item);
    void raiseEco(const std::function<bool()>& enough);
    void enlargeTown();
    void enlargeHouse();
    void sow(int crop, int fields);
    void tend(int id);
    void start(int maker, int runs = 1);
    void produce(int maker, int runs);
    void obtain(int goods, int amount);
    void letWither(int crop);
    void openGoods(int goods);
    void sell(int goods);
    void earn(int gold);
    void buyCash(int amount);
    void growAndSell();

    // --- Neighbours and the market (FarmerAbroad.cpp)
    void visit(const std::string& name, const std::function<void()>& there);
    void visitNextFriend();
    void tapVillagersWith(const std::string& bubble);
    void openOwnPage();
    void reviveCrop();
    void addFriend();
    void offer(int goods);
    void buyAtStall(int goods);
    void buyAtMarket(int goods);
    void takeLetter(const std::string& subject);
    void takeLetterAbout(int goods);
    void editProfile(bool photo);

    // --- Quests (FarmerQuests.cpp)
    void open(int quest);
    void doTasks(int quest);
    bool workInTown(const THArticle& task);
    bool workAbroad(const THArticle& task);
    void cook(int recipe);

    static constexpr const char *kOk = "notifSelect_btnOk_D", *kClose = "C_btnClose_D";
    static constexpr int kEmptyField = 0, kCorn = 1, kCornCobs = 2103, kMill = 16;

    testkit::Town& town_;
    std::string doing_;   // the current activity, for messages
    int questLevel_ = 0;  // the level at which the current quest opens; 0: no quest
    int visits_ = 0;
    std::set<std::string> asked_;  // the acts that the game has sent
};
