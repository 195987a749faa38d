/*
 * Builds the contact list in two runs. Neighbours with a messenger id come first, marked as
 * playing; then thirteen fixed names follow, marked as not playing.
 */
#include "host/server/LocalContacts.h"

#include "host/server/LocalGameServer.h"
#include "host/server/LocalNeighbours.h"

std::vector<LocalContact> localContacts()
{
    constexpr const char* kNotPlaying[] = {"Aunt Rosa", "Grandpa Joe", "Oskar", "Priya",    "Sam",
                                           "Hana",      "Chef Bruno",  "Nora",  "Whiskers", "Rex",
                                           "Bruin",     "Finn",        "Clara"};
    std::vector<LocalContact> contacts;
    for (auto& who : localNeighbours()) {
        if (!who.messengerId().empty()) contacts.push_back({who.id(), who.name, who.photo(), true});
    }
    int id = 3000;
    for (const char* name : kNotPlaying) {
        // Raised before use, so the ids run from 3001 to 3013.
        ++id;
        contacts.push_back({std::to_string(id), name, LocalGameServer::photoAddress(id, 1), false});
    }
    return contacts;
}
