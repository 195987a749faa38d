#pragma once

#include <string>
#include <vector>

// The player's contacts of the messenger. The platform lists all of them; the server knows those who play the
// game.
struct LocalContact {
    std::string id, name, picture;
    bool plays;
};

std::vector<LocalContact> localContacts();
