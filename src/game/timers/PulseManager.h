#pragma once

#include <unordered_map>

#include "data/Prelude.h"
#include "engine/scene/Node.h"

class TillhavenObject;

// The beat of one second to which placed objects grow and work. It doesn't keep them alive: one that leaves
// the town leaves the pulse too.
class PulseManager : public Node {
public:
    void setObject(TillhavenObject* object);
    void removeObject(TillhavenObject* object);
    void onPluse();
    void pausePluse();  // the player leaves: notifications take over
    static void sortPushObject(Array* entries);

private:
    void tidy();

    std::vector<Weak<TillhavenObject>> objects_;  // in the order in which they came
    std::unordered_map<const TillhavenObject*, Weak<TillhavenObject>> known_;  // they ask again every second
};
