#include "kit/Possessions.h"

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"

namespace testkit {

namespace {

// Each possession as one line of text.
std::set<std::string> possessions()
{
    auto* store = dataManager();
    std::set<std::string> lines = {format("gold %d", store->getUserGold()),
                                   format("cash %d", store->getUserCash()),
                                   format("hearts %d", store->getUserHeart()),
                                   format("experience %lld", store->getUserExp()),
                                   format("level %d", store->getMyLevel()),
                                   format("house %d", store->getHouseLevel()),
                                   format("land %d", store->getTownSize()),
                                   format("eco %d", store->getEcoPoint()),
                                   format("eco used %d", store->getUsedEcoPoint()),
                                   format("towns %d", store->getMyTownCount()),
                                   format("tickets %d", store->getUserCoupon()),
                                   format("scenery %d on %d", store->getTownBgID(), store->getTownTileID()),
                                   format("skin %s", store->getMyhouseSkinTheme())};
    for (auto [place, stacks] : {std::pair{"goods", store->getInvenArray()},
                                 {"stored", store->getStorageArray()},
                                 {"coupon", store->getCouponDataList()}}) {
        for (auto& stack : all<MapObj>(stacks))
            lines.insert(format("%s %d step %d x%d", place, stack->getObjID(), stack->getUserUpgradeStep(),
                                stack->getAmount()));
    }
    for (auto placed : {store->getMapInfo(), store->getTileInfo()}) {
        for (auto& object : all<MapObj>(placed))
            lines.insert(format("object %d at %d,%d step %d", object->getObjID(), object->getCol(),
                                object->getRow(), object->getUserUpgradeStep()));
    }
    return lines;
}

std::string missingFrom(const std::set<std::string>& these, const std::set<std::string>& wanted)
{
    std::string missing;
    for (auto& line : wanted) missing += these.contains(line) ? "" : line + "; ";
    return missing;
}

}  // namespace

Possessions::Possessions() : lines_(possessions()) {}

std::string Possessions::changes() const
{
    const auto now = possessions();
    return now == lines_ ? "" : "took " + missingFrom(now, lines_) + "brought " + missingFrom(lines_, now);
}

}  // namespace testkit
