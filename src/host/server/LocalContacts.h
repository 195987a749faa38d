#pragma once

#include <string>
#include <vector>

// The people whom the player knows from the messenger. The phone's side lists them; the server knows those
// who play.
struct LocalContact {
    std::string id, name, picture;
    bool plays;
};

std::vector<LocalContact> localContacts();
