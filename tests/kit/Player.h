#pragma once

#include <string>
#include <vector>

#include "data/files/JsonUtil.h"
#include "data/records/MapObj.h"
#include "data/records/UserData.h"
#include "data/store/DataManager.h"
#include "kit/Game.h"

namespace testkit {

// A player in a fresh world whose tables are small and written by the test.
class Player : public World {
public:
    Player();

    // Rows of an object table, one line an object: "id=120 type=4 width=2 height=2 gold=1000 food=5*2".
    // Every object can be asked for afterwards.
    void writeObjects(const std::vector<std::string>& lines, const std::string& table = "1velk.thd");
    static Ref<MapObj> object(const std::string& line);  // a record of such a row
    void writeTable(const std::string& table, const std::string& json);

    // As a login reply does: JSON members beside those that every player has.
    void login(const std::string& members = "");
    UserData& user() const { return *dataManager()->getMyUserData(); }

private:
    void writeEnciphered(const std::string& table, const Object* value);
};

}  // namespace testkit
