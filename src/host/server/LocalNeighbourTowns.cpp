// The neighbours' towns. All have the same road and plots but different buildings and gardens, and grow with
// the neighbour's level.
#include <algorithm>

#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "engine/core/Clock.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalNeighbours.h"
#include "host/server/LocalTownPlans.h"

namespace {

// The lowest neighbour levels at which the sky object, the landmark and the second town appear.
constexpr int kSkyLevel = 6, kLandmarkLevel = 10, kSecondTownLevel = 12;
// Object ids. Where a kind has several objects, this is the id of the first.
constexpr int kTree = 201, kShed = 302, kRoad = 701, kTile = 801, kLandmark = 901, kSky = 951, kPond = 638,
              kPine = 625, kBackground = 1001, kGround = 1101;
constexpr int kFactories[] = {16, 402, 403, 404, 405, 406, 407, 409, 412, 414, 415, 416};

struct Plot {
    int column, row;
};
constexpr Plot kHouse = {14, 13}, kWorkshops[] = {{7, 6}, {7, 13}, {20, 18}}, kShedPlot = {7, 17};
// The order matters: mainTown lets every fourth field wither, here {13, 5} and {19, 5}.
constexpr Plot kFields[] = {{13, 3}, {15, 3}, {17, 3}, {13, 5}, {15, 5}, {17, 5}, {19, 3}, {19, 5}};
constexpr Plot kTrees[] = {{20, 11}, {20, 13}, {3, 20}, {5, 20}},
               kSquare[] = {{13, 15}, {15, 15}, {13, 17}, {15, 17}};
constexpr Plot kRevivedField = {21, 3}, kLandmarkPlot = {11, 21}, kSkyPlot = {21, 21};
// Both ends are included, which makes 17 pieces of road.
constexpr int kRoadRow = 8, kRoadFrom = 4, kRoadTo = 20;

// A town's objects are numbered from firstUid on. The revived field and the landmark have fixed uids, so that
// they can be found without building the town.
int64_t firstUid(const LocalNeighbour& who) { return int64_t{who.uid} * 1000; }
// Neighbour 7 has objects from 7001 on, the revived field at 7400, the landmark at 7401 and the
// second town from 7501. The main town must therefore place fewer than 400 numbered objects.
int64_t revivedFieldUid(const LocalNeighbour& who) { return firstUid(who) + 400; }
int64_t landmarkUid(const LocalNeighbour& who) { return firstUid(who) + 401; }

bool hasRevivedField(const LocalNeighbour& who) { return who.uid % 4 == 3; }
// Rises by one every six levels: level 5 gives 2, level 12 gives 4, and from level 36 on it stays
// at 8.
int houseLevel(const LocalNeighbour& who) { return std::clamp(who.level / 6 + 2, 2, 8); }

// Collects the objects of one town as texts while they are placed, and write() then wraps them in
// the town's record. Uids follow the order of the calls to place(), so a new object in between
// shifts the uids of all that come after it.
class Town {
public:
    explicit Town(int64_t firstUid) : uid_(firstUid) {}

    struct Hours {  // seconds from now; all 0: the object has no times
        int start, end, expiry;
    };
    void place(int id, Plot plot, int state = osComplete, Hours hours = {}, int step = 0)
    {
        // The number is used up even if the id is unknown and nothing gets placed.
        placeAs(++uid_, id, plot, state, hours, step);
    }
    void placeAs(int64_t uid, int id, Plot plot, int state, Hours hours = {}, int step = 0)
    {
        // A house takes its data from its upgrade step, everything else from its id.
        Ref<MapObj> object =
            id == kHouseId ? dataManager()->getHouseUpgradeInfo(step) : dataManager()->getObjectInfoByID(id);
        if (!object) return;
        // 0 stands for no time at all, so an object can't start or end exactly now. Negative hours
        // lie in the past: -3 is three hours ago.
        auto time = [](int hour) { return hour ? Clock::milliseconds() + hour * kHour * 1000 : 0; };
        object->setUid(uid);
        object->setState(state);
        object->setStartTime(time(hours.start));
        object->setEndTime(time(hours.end));
        object->setExpireTime(time(hours.expiry));
        object->setCol(plot.column);
        object->setRow(plot.row);
        object->setUserUpgradeStep(step);
        (object->getObjType() == otTile ? tiles_ : objects_)->add(object->getObjectString());
    }
    // scenery is added to the first ground and the first background, so the two always change
    // together.
    Ref<Dictionary> write(int id, int townObjectId, int scenery) const
    {
        return record({{"id", id},
                       {"flag", townObjectId == kMainTownId ? "1" : "0"},
                       {"objId", townObjectId},
                       {"mapSize", 24},
                       {"tile", kGround + scenery},
                       {"bg", kBackground + scenery},
                       {"mapInfo", objects_},
                       {"tileInfo", tiles_}});
    }

private:
    int64_t uid_;
    Ref<Array> objects_ = make<Array>(), tiles_ = make<Array>();
};

// Work began an hour ago and ends in an hour, so a visitor finds it under way. Withered crops were
// ripe eight hours ago and expired one hour ago.
constexpr Town::Hours kAtWork{-1, 1, 24}, kGrowing{-3, 1, 9}, kWithered{-9, -8, -1};

void layRoad(Town& town, const LocalNeighbour& who)
{
    for (int column = kRoadFrom; column <= kRoadTo; ++column) {
        town.place(kRoad, {column, kRoadRow});
        // Decorations stand below the road at the even columns, 4 to 20, which makes nine.
        if (column % 2 == 0) town.place(who.decoration, {column, kRoadRow + 1});
    }
}

// Whether the neighbour's level allows the object.
bool canHave(const LocalNeighbour& who, int id)
{
    auto object = dataManager()->getObjectInfoByID(id);
    // An id without data counts as not allowed.
    return object && object->isLowLevelThen(who.level);
}

void layGarden(Town& town, const LocalNeighbour& who)
{
    for (auto [id, column, row] : neighbourGarden(who.uid, who.decoration))
        if (canHave(who, id)) town.place(id, {column, row});
}

// Places the neighbour's own speciality first, and then other factories that their level allows.
void buildWorkshops(Town& town, const LocalNeighbour& who)
{
    std::vector<int> kinds;
    // The speciality is left out here because it is put in front below; otherwise it could appear
    // twice while other kinds are available.
    std::ranges::copy_if(kFactories, std::back_inserter(kinds),
                         [&](int id) { return id != who.workshop && canHave(who, id); });
    // Starting at a different kind makes neighbours of the same level differ: with five kinds,
    // neighbour 7 starts at index 7 % 5 = 2. The check for empty avoids a division by zero.
    if (!kinds.empty()) std::ranges::rotate(kinds, kinds.begin() + who.uid % std::ssize(kinds));
    // Inserted after the rotation, so the speciality stays on the first plot. Its level isn't
    // checked.
    kinds.insert(kinds.begin(), who.workshop);
    // With fewer than three kinds the list starts over; if only the speciality is allowed, it
    // stands on all three plots.
    for (size_t next = 0; Plot plot : kWorkshops)
        town.place(kinds[next++ % kinds.size()], plot, osSeed, kAtWork);
}

Ref<Dictionary> mainTown(const LocalNeighbour& who)
{
    Town town(firstUid(who));
    town.place(kHouseId, kHouse, osComplete, {}, houseLevel(who));
    buildWorkshops(town, who);
    int field = 0;
    for (Plot plot : kFields) {
        bool withered = field++ % 4 == 3;  // friends can revive these crops
        town.place(who.crop, plot, withered ? osWither : osSeed, withered ? kWithered : kGrowing);
    }
    // The remainder of the uid picks one of a kind's consecutive ids: neighbour 7 has tree 201 + 3
    // = 204.
    for (Plot plot : kTrees) town.place(kTree + who.uid % 4, plot);
    layGarden(town, who);
    town.place(kShed + who.uid % 4, kShedPlot, osSeed, kAtWork);
    for (Plot plot : kSquare) town.place(kTile + who.uid % 3, plot);
    // Placed with a fixed uid and outside the numbering, because revivals() names this field
    // without building the town.
    if (hasRevivedField(who))
        town.placeAs(revivedFieldUid(who), who.crop, kRevivedField, osWither, kWithered);
    if (who.level >= kSkyLevel) town.place(kSky + who.uid % 6, kSkyPlot);
    if (who.level >= kLandmarkLevel)
        town.placeAs(landmarkUid(who), kLandmark + who.uid % 5, kLandmarkPlot, osComplete, {}, 1);
    return town.write(who.uid, kMainTownId, who.level >= kLandmarkLevel ? who.uid % 4 : 0);
}

// The second town: an orchard around a pond.
Ref<Dictionary> secondTown(const LocalNeighbour& who)
{
    // The offset of 500 keeps these uids clear of the main town and of its two fixed ones.
    Town town(firstUid(who) + 500);
    layRoad(town, who);
    town.place(kPond, {12, 15});
    // Six columns from 5 to 20 with a tree in each of three rows. The first row varies by column,
    // the second by neighbour.
    for (int column = 5; column <= 20; column += 3) {
        town.place(kTree + column % 4, {column, 5});
        town.place(kTree + who.uid % 4, {column, 12});
        town.place(kPine, {column, 19});
    }
    return town.write(who.uid + 1000, kFirstExtraTownId, 0);
}

}  // namespace

Ref<Dictionary> LocalNeighbour::town() const
{
    auto towns = listOf({mainTown(*this)});
    // The main town stays first in the list; the second follows only from level 12 on.
    if (level >= kSecondTownLevel) towns->add(secondTown(*this));
    auto landmarks = make<Array>();
    // Uid and id are worked out just as in mainTown and must stay the same there, so that this
    // entry refers to the landmark placed in the town. The step is a third of the way at level 10
    // and reaches its limit of 3 at level 30.
    if (level >= kLandmarkLevel)
        landmarks->add(formatText("%lld|%d|%d|%d|0", landmarkUid(*this), otLandMark, kLandmark + uid % 5,
                                  std::min(level / 10, 3)));
    return record({{"uid", uid},
                   {"nick", name},
                   {"pic", photo()},
                   {"word", greeting()},
                   {"lv", level},
                   {"exp", dataManager()->getTotalExp(level)},
                   {"homeLv", houseLevel(*this)},
                   {"homeTc", kHouseId},
                   {"todayVisitCnt", uid % 7},
                   {"objextend", landmarks},
                   {"town", towns}});
}

Ref<Array> LocalNeighbour::revivals() const
{
    // Only neighbours whose uid leaves 3 when divided by 4 have such a field, such as 3, 7 and 11;
    // for the others the list is empty.
    if (!hasRevivedField(*this)) return make<Array>();
    // The first neighbour of the list is named as the one who revived it.
    return listOf({localNeighbours().front().revival(revivedFieldUid(*this))});
}
