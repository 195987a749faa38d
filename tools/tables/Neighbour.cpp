/*
 * Turns a table of rows into the JSON of one town and its user. The first row supplies the values
 * for the whole town, such as size and level; a row with a villager extends the villagers' list,
 * and any other row places an object that must be in the catalogue. Placed objects pass through
 * Ground, which stops with an error if they overlap or leave the town, so the file is written only
 * after all rows fit.
 */
#include <set>

#include "Objects.h"
#include "Writer.h"
#include "data/JsonUtil.h"
#include "data/ObjectTypes.h"
#include "engine/Text.h"

using namespace engine;

namespace {

class Ground {
public:
    explicit Ground(int size) : size_(size) {}

    // The footprint extends from the corner given to smaller columns and rows.
    void cover(const Row& row, int column, int line, int width, int height)
    {
        // With column 5 and width 2, x runs from 4 to 5: the given corner is the last cell
        // covered.
        for (int x = column - width + 1; x <= column; ++x) {
            for (int y = line - height + 1; y <= line; ++y) {
                if (x < 0 || y < 0 || x >= size_ || y >= size_) row.refuse("outside the town");
                if (!taken_.emplace(x, y).second) row.refuse("on top of something else");
            }
        }
    }

private:
    int size_;
    std::set<std::pair<int, int>> taken_;
};

int settledState(int type)
{
    switch (type) {
        case otEmptyField:
            return osEmpty;
        case otShed:
        case otFactory:
        case otThemePark:
            return osCompleteBuilding;
        default:
            return osComplete;
    }
}

}  // namespace

void writeNeighbour(const std::string& file, const Catalogue& catalogue, const Writer& writer)
{
    auto rows = readRows(file);
    // Settings such as size must stand above the first row, because a row holds just the values
    // set before it.
    const Row& first = rows.at(0);
    Ground ground(first.number("size"));
    auto placed = make<Array>(), villagers = make<Array>();
    for (auto& row : rows) {
        if (row.has("villager")) {
            villagers->add(row.text("villager") + "|0");
            continue;
        }
        auto found = catalogue.objects.find(row.text("id"));
        if (found == catalogue.objects.end()) row.refuse("there is no object " + row.text("id"));
        const Row& object = found->second;
        int type = object.number("type"), column = row.number("column"), line = row.number("row");
        ground.cover(row, column, line, object.number("width"), object.number("height"));
        // The first number counts placed objects from 1; villagers take no number, so they leave
        // no gaps. The last one is 0 except for otMyHouse.
        placed->add(format("%d|%d|%s|false|%d|0|0|0|%d|%d|false|%d", placed->count() + 1, type,
                           row.text("id"), settledState(type), column, line,
                           type == otMyHouse ? first.number("house") : 0));
    }

    auto town = make<Dictionary>(), user = make<Dictionary>(), all = make<Dictionary>();
    town->set("id", "neighbour");
    town->set("flag", "Y");
    town->set("objId", "0");
    town->set("mapSize", first.text("size"));
    town->set("tile", first.text("ground"));
    town->set("bg", first.text("background"));
    town->set("mapInfo", placed);
    town->set("tileInfo", make<Array>());
    auto towns = make<Array>();
    towns->add(town);
    user->set("uid", "-1");
    user->set("lv", first.text("level"));
    user->set("exp", "0");
    user->set("homeLv", first.text("house"));
    user->set("homeTc", "100");
    user->set("town", towns);
    user->set("villagerInfo", villagers);
    user->set("objextend", make<Array>());
    all->set("userInfo", user);
    writer.game("NPC_Town.json", JsonUtil::makeString(all));
}
