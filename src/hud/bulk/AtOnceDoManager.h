#pragma once

#include "data/Prelude.h"

// Sends the bulk actions, which the field has applied already, and settles them when the server agrees.
class AtOnceDoManager : public Object {
public:
    static AtOnceDoManager* sharedManager() { return single<AtOnceDoManager>(); }

    int getDoObjectCount(AtOnce_Do_Type kind) const;  // how many objects or villagers it would touch
    void doAtOnce(AtOnce_Do_Type kind, Dictionary* parameters);
    // `kept`: what the request remembered. Ends with the result card.
    void requireAtOnceUpdate(AtOnce_Do_Type kind, const Dictionary* kept, const Dictionary* reply);
};
