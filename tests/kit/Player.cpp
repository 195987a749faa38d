/*
 * Turns short texts into the enciphered tables and the login reply that the data manager works
 * with. Object lines pass through rowOf(), whether they end in a table or in a single object, and
 * both kinds of table are written by writeEnciphered().
 */
#include "kit/Player.h"

#include <sstream>

#include "data/files/AESUtil.h"
#include "data/records/ObjectInfo.h"
#include "engine/io/Files.h"

namespace testkit {

namespace {

// Foods are numbered as they come: "food=5*2 food=7*1" calls setFood(0, 5, 2) and setFood(1, 7,
// 1). Another name that the row doesn't know throws, so a misspelt one can't pass unnoticed.
ObjectInfo rowOf(const std::string& line)
{
    ObjectInfo row;
    std::istringstream words(line);
    int foods = 0;
    for (std::string word; words >> word;) {
        auto equals = word.find('=');
        std::string name = word.substr(0, equals), value = word.substr(equals + 1);
        if (name == "food") {
            auto times = value.find('*');
            row.setFood(foods++, toInt(value), toInt(value.substr(times + 1)));
        } else if (!row.set(name, toDouble(value))) {
            throw std::invalid_argument("no value of an object row is named " + name);
        }
    }
    return row;
}

}  // namespace

Player::Player()
{
    writeTable("6velk.thd", R"({"MaxLevel": 60})");
    writeTable("7velk.thd", R"({"MaxLevel": 1, "1": 10})");
}

void Player::writeEnciphered(const std::string& table, const Object* value)
{
    writeFile("assets/" + table, AESUtil().getEncryptWithRandomKey(writePropertyList(value)));
}

void Player::writeObjects(const std::vector<std::string>& lines, const std::string& table)
{
    auto rows = make<Dictionary>();
    // The count is read before the row is added, so the keys run "0", "1", "2" in the order of the
    // lines.
    for (auto& line : lines)
        rows->set(std::to_string(rows->count()), Ref<Object>(make<Data>(rowOf(line).bytes())));
    writeEnciphered(table, rows);
    dataManager()->initAESGameData();
}

Ref<MapObj> Player::object(const std::string& line) { return make<MapObj>(rowOf(line)); }

void Player::writeTable(const std::string& table, const std::string& json)
{
    auto values = JsonUtil::parse(json);
    writeEnciphered(table, values);
}

// `members` goes in before the closing brace with a comma put in front, so it is written without
// braces or a leading comma.
void Player::login(const std::string& members)
{
    auto* data = dataManager();
    // The "host" of the user below is a key of this list.
    auto hosts = JsonUtil::parse(R"({"one": "http://localhost"})");
    data->setKDHost(hosts);
    auto user =
        JsonUtil::parse(R"({"host": "one", "uid": "me", "lv": 5, "exp": 100, "homeLv": 1, "homeTc": 100,
        "gold": 1000, "cash": 20, "heart": 30, "coupon": 0, "market": 0, "nick": "Mia", "pic": "")" +
                        (members.empty() ? "" : ", " + members) + "}");
    data->setUserInfo(user);
    data->updateTownData();
}

}  // namespace testkit
