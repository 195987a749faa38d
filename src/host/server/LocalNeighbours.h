#pragma once

#include <string>
#include <vector>

#include "data/Prelude.h"

// The invented neighbours. Their own data are constant; what the player has done with them is kept in the
// account.
struct LocalNeighbour {
    int uid;
    const char* name;
    int level, age;
    const char *sex, *language;
    int villager, crop, workshop, decoration;  // what the neighbour's town is known for

    std::string id() const { return std::to_string(uid); }
    std::string greeting() const;
    std::string photo() const;  // the address of the portrait, for "fpic" and "pic"
    // The neighbour's id in the messenger; "": not one of the player's contacts.
    std::string messengerId() const;
    // "userInfo" of a visit, without the values that change from day to day.
    Ref<Dictionary> town() const;
    Ref<Array> revivals() const;  // withered crops in this town that another neighbour has revived
    // The record that this neighbour has revived the player's crop.
    Ref<Dictionary> revival(int64_t cropUid) const;
    Ref<Array> villagers() const;
};

const std::vector<LocalNeighbour>& localNeighbours();
// Counts through the neighbours, and after the last one begins again.
const LocalNeighbour& neighbourInTurn(int64_t turn);
const LocalNeighbour* localNeighbour(const std::string& uid);  // null when no neighbour has this uid
// A name as a player may type it, for comparing: in small letters, and without blanks around it.
std::string plainName(std::string name);
