#pragma once

#include <functional>
#include <string>
#include <vector>

#include "kit/Town.h"

class THArticle;

// A player who does by taps whatever the quests ask for, and first whatever that takes: grows the
// ingredients, earns the gold, buys the eco points and the land. Where a player would be stuck, or the
// server refuses something, it throws.
class Farmer {
public:
    explicit Farmer(testkit::Town& town);

    // --- Quests (FarmerQuests.cpp)
    void playUntil(int level);  // and until the quests up to that level are done
    void doWeeklyMissions();
    bool skipsRepetition = false;  // see `workForALevel`

    // --- Features that no quest asks for
    void useVault();
    void growLandmark();
    void workAllFieldsAtOnce();
    void runThemePark();
    void settleSecondTown();
    void sendTrain();

    // Ends the app and starts it again; everything must be as it was.
    void comeBack(int64_t secondsAway = 0);
    void closeWindows();  // and takes what they offer

private:
    // --- Hands (FarmerHands.cpp)
    void press(const std::string& textOrPicture);
    bool pressIfShown(const std::string& textOrPicture);
    void pressInTown(const std::string& button);
    void pressTool(const std::string& button);
    void pressInList(const std::string& textOrPicture, float above = 0);
    void tapAt(const Node* node, Point fromItsMiddle = {});
    void slide(Point from, Point way);
    void pinch(float from, float to);
    void touch(const TillhavenObject* object);
    void repeatUntil(const std::string& goal, const std::function<bool()>& reached,
                     const std::function<void()>& attempt, int most = 30);
    [[noreturn]] void giveUp(const std::string& why) const;

    // --- The own town (FarmerTown.cpp)
    static Ref<MapObj> record(int id);
    static Ref<MapObj> makerOf(int goods);
    static Ref<MapObj> bestOnSale(const std::function<double(const MapObj&)>& worth);
    static std::vector<Ref<TillhavenObject>> objects(const std::function<bool(const MapObj&)>& wanted);
    static std::vector<Ref<TillhavenObject>> objects(int id);
    static int held(int goods);
    static int level();
    void chooseInShop(const MapObj& item);
    void buy(int id, int count = 1);
    void dragToFreeGround();
    void edit(int id, const std::string& button);
    void afford(const MapObj& item);
    void raiseEco(const std::function<bool()>& enough);
    void enlargeTown();
    void enlargeHouse();
    void sow(int crop, int fields);
    void tend(int id);
    void produce(int maker, int runs);
    void obtain(int goods, int amount);
    void letWither(int crop);
    void openGoods(int goods);
    void sell(int goods);
    void earn(int gold);
    void workForALevel();

    // --- Neighbours and the market (FarmerAbroad.cpp)
    void visit(const std::string& name, const std::function<void()>& there);
    void visitNextFriend();
    void collectHearts();
    void reviveCrop();
    void addFriend();
    void offer(int goods);
    void buyAtStall(int goods);
    void buyAtMarket(int goods);
    void takeLetterAbout(int goods);
    void editProfile(bool photo);

    // --- Quests (FarmerQuests.cpp)
    void open(int quest);
    void doTasks(int quest);
    bool workInTown(const THArticle& task);
    bool workAbroad(const THArticle& task);
    void cook(int recipe);

    testkit::Town& town_;
    std::string doing_;   // for messages
    int questLevel_ = 0;  // at which the quest in hand opens; 0: there is none
    int visits_ = 0;
};
