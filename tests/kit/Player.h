#pragma once

#include <string>
#include <vector>

#include "data/files/JsonUtil.h"
#include "data/records/MapObj.h"
#include "data/records/UserData.h"
#include "data/store/DataManager.h"
#include "kit/Game.h"

namespace testkit {

// A world with a logged-in player, and small tables that the test writes.
class Player : public World {
public:
    Player();

    // Writes an object table. Each line is one object: "id=120 type=4 width=2 height=2 gold=1000 food=5*2".
    void writeObjects(const std::vector<std::string>& lines, const std::string& table = "1velk.thd");
    static Ref<MapObj> object(const std::string& line);  // the object that such a line describes
    void writeTable(const std::string& table, const std::string& json);

    // Reads a login reply. `members` are JSON members that are added to those of every player.
    void login(const std::string& members = "");
    UserData& user() const { return *dataManager()->getMyUserData(); }

private:
    void writeEnciphered(const std::string& table, const Object* value);
};

}  // namespace testkit
