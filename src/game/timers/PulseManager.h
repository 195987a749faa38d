#pragma once

#include <unordered_map>

#include "data/Prelude.h"
#include "engine/scene/Node.h"

class TillhavenObject;

// Updates all placed objects once a second, so that they grow and produce. Holds them weakly: an object that
// leaves the town is no longer updated.
class PulseManager : public Node {
public:
    void setObject(TillhavenObject* object);
    void removeObject(TillhavenObject* object);
    void onPluse();
    void pausePluse();  // the app goes to the background: schedules notifications instead
    static void sortPushObject(Array* entries);

private:
    void tidy();

    std::vector<Weak<TillhavenObject>> objects_;  // in order of registration
    // For fast look-up, as objects register again every second.
    std::unordered_map<const TillhavenObject*, Weak<TillhavenObject>> known_;
};
