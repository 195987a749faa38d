#include "Objects.h"

#include <cstring>
#include <set>
#include <sstream>

#include "Writer.h"
#include "data/codes/ObjectTypes.h"
#include "data/records/ObjectInfo.h"

using namespace engine;

namespace {

// Columns that aren't fields of the object's row, but say in which other tables it appears.
const std::set<std::string> kOtherColumns = {"foods", "name", "offer", "flag", "town", "gift", "animation"};

// The places where an object can be offered, each with the number of the table that lists its objects.
const std::map<std::string, int> kOffers = {
    {"shop", 4}, {"hearts", 5}, {"cash-coupons", 20}, {"coupons", 26}, {"union", 35}};

// Sorts objects in the shops by level, and objects of the same level by their row.
int sortIndexOf(const Row& row, int rowsBefore)
{
    constexpr int kMostRows = 10000;
    return row.number("reqLevel") * kMostRows + rowsBefore;
}

Ref<Data> rowOf(const Row& row, int sortIndex = 0)
{
    ObjectInfo info;
    info.set("sort", sortIndex);
    for (auto& [name, text] : row.values()) {
        if (!kOtherColumns.contains(name) && !info.set(name, row.value(name)))
            row.refuse("unknown column " + name);
    }
    // Goods have themselves as their product, because the game finds a product's picture by this field.
    if (row.number("type") == otProduct) info.set("product", row.value("id"));
    int place = 0;
    for (auto& [id, count] : foodsOf(row)) {
        if (!info.setFood(place++, id, count)) row.refuse("too many foods");
    }
    return make<Data>(info.bytes());
}

std::string nameTable(int type)
{
    switch (type) {
        case otEmptyField:
        case otCrop:
            return "CropNameTable";
        case otTree:
            return "TreeNameTable";
        case otShed:
            return "ShedNameTable";
        case otFactory:
            return "FactoryNameTable";
        case otFieldMap:
        case otBackground:
        case otFieldScenery:
            return "MapNameTable";
        case otProduct:
            return "ProductNameTable";
        default:
            return type >= otCashPack ? "OtherItemNameTable" : "ObjectNameTable";
    }
}

// Groups rows by the number in a column. An upgrade has the same selling price as its object.
Ref<Dictionary> grouped(const std::string& file, const std::string& column, const Catalogue& catalogue)
{
    auto groups = make<Dictionary>();
    for (auto& row : readRows(file)) {
        std::string key = row.text(column);
        auto object = catalogue.objects.find(key);
        if (object == catalogue.objects.end()) row.refuse("there is no object " + key);
        if (!groups->has(key)) groups->set(key, make<Array>());
        auto values = row.values();
        if (object->second.has("sellGold")) values["sellGold"] = object->second.text("sellGold");
        if (column != "id") values.erase(column);
        groups->array(key)->add(rowOf(Row(key, values)));
    }
    return groups;
}

Ref<Dictionary> offerOf(const Row& row)
{
    auto offer = make<Dictionary>();
    offer->set("id", row.text("id"));
    offer->set("town", std::to_string(row.number("town")));
    offer->set("flag", std::to_string(row.number("flag")));
    return offer;
}

// The data that says how an object is animated.
Ref<Data> animationOf(const Row& row)
{
    int numbers[3] = {0, row.number("animation"), row.number("art")};
    std::string bytes(ObjectInfo::kSize, '\0');
    std::memcpy(bytes.data(), numbers, sizeof numbers);
    return make<Data>(bytes);
}

// Checks that each product exists, and that players can get its ingredients at the level at which they can
// make it.
void checkProduction(const Catalogue& catalogue)
{
    std::map<int, int> obtainable;  // goods, with the level from which players can produce them
    for (auto& [id, row] : catalogue.objects) {
        int product = row.number("product"), level = row.number("reqLevel");
        if (product == 0) continue;
        if (!catalogue.objects.contains(std::to_string(product))) row.refuse("yields what there is not");
        auto known = obtainable.emplace(product, level).first;
        known->second = std::min(known->second, level);
    }
    for (auto& [id, row] : catalogue.objects) {
        for (auto& [food, count] : foodsOf(row)) {
            auto known = obtainable.find(food);
            if (known == obtainable.end()) row.refuse("nothing yields " + std::to_string(food));
            if (known->second > row.number("reqLevel"))
                row.refuse("needs " + std::to_string(food) + " before anybody has it");
        }
    }
}

}  // namespace

std::vector<std::pair<int, int>> foodsOf(const Row& row)
{
    std::vector<std::pair<int, int>> foods;
    std::istringstream list(row.text("foods"));
    for (std::string food; std::getline(list, food, ',');) {
        int id = 0, count = 0;
        if (std::sscanf(food.c_str(), "%dx%d", &id, &count) != 2 || id == 0)
            row.refuse("foods must look like 10001x2,10002x1");
        foods.emplace_back(id, count);
    }
    return foods;
}

Catalogue writeObjects(const std::string& tables, const Writer& writer)
{
    auto objects = make<Dictionary>(), products = make<Dictionary>(), animations = make<Dictionary>();
    auto gifts = make<Array>();
    std::map<int, Ref<Dictionary>> offers;
    for (auto& [word, number] : kOffers) offers[number] = make<Dictionary>();
    Catalogue catalogue;

    for (auto& file : filesIn(tables + "/objects")) {
        for (auto& row : readRows(file.string())) {
            std::string id = row.text("id");
            if (id.empty()) row.refuse("an object without an id");
            if (objects->has(id)) row.refuse("a second object with the id " + id);
            auto record = rowOf(row, sortIndexOf(row, objects->count()));
            objects->set(id, record);
            catalogue.objects.emplace(id, row);
            if (row.number("type") == otProduct) products->set(id, record);
            if (row.has("animation")) animations->set(row.text("art"), animationOf(row));
            if (row.has("name")) catalogue.names[nameTable(row.number("type"))]["r" + id] = row.text("name");
            if (row.has("gift")) gifts->add(offerOf(row));
            if (!row.has("offer")) continue;
            auto shop = kOffers.find(row.text("offer"));
            if (shop == kOffers.end()) row.refuse("nobody offers in " + row.text("offer"));
            offers[shop->second]->set(id, offerOf(row));
        }
    }
    checkProduction(catalogue);
    writer.table(1, objects);
    writer.table(8, animations);
    writer.table(31, products);
    for (auto& [number, shop] : offers) writer.table(number, shop);
    auto giftList = make<Dictionary>();
    giftList->set("GiftObjectList", gifts);
    writer.table(25, giftList);

    auto houses = make<Dictionary>();
    for (auto& row : readRows(tables + "/house.txt"))
        houses->set(std::to_string(houses->count()), rowOf(row));
    writer.table(3, houses);
    writer.table(23, grouped(tables + "/landmarks.txt", "id", catalogue));
    writer.table(30, grouped(tables + "/house-skins.txt", "skin", catalogue));
    return catalogue;
}
