#pragma once

#include "data/Prelude.h"

// Sends the requests of the bulk actions, which the field has already applied, and handles the server's
// replies.
class AtOnceDoManager : public Object {
public:
    static AtOnceDoManager* sharedManager() { return single<AtOnceDoManager>(); }

    // The number of objects or villagers that the action would affect.
    int getDoObjectCount(AtOnce_Do_Type kind) const;
    void doAtOnce(AtOnce_Do_Type kind, Dictionary* parameters);
    // `kept` is the data that was stored with the request. At the end the result card opens.
    void requireAtOnceUpdate(AtOnce_Do_Type kind, const Dictionary* kept, const Dictionary* reply);
};
