#pragma once

#include <string>
#include <vector>

#include "data/Prelude.h"

// The invented people around: what they are like never changes, what the player has done there is kept in the
// account.
struct LocalNeighbour {
    int uid;
    const char* name;
    int level;
    const char *sex, *language;
    int villager, crop, workshop, decoration;  // what their town is known for

    std::string id() const { return std::to_string(uid); }
    int age() const { return 20 + uid % 30; }
    std::string greeting() const;
    std::string photo() const;        // the address of their face, for "fpic" and "pic"
    std::string messengerId() const;  // as the game knows it; empty: no contact of the player's
    // "userInfo" of a visit, without what changes from day to day.
    Ref<Dictionary> town() const;
    Ref<Array> revivals() const;                     // crops there that another neighbour has brought back
    Ref<Dictionary> revival(int64_t cropUid) const;  // the record that they have brought this crop back
    Ref<Array> villagers() const;
};

const std::vector<LocalNeighbour>& localNeighbours();
const LocalNeighbour& neighbourInTurn(int64_t turn);           // after the last one the first again
const LocalNeighbour* localNeighbour(const std::string& uid);  // null: nobody
