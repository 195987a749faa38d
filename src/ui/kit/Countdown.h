#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// Calls back with the whole seconds that are left until a server time: at once, then every second. The last
// call gets 0.
class Countdown : public Node {
public:
    // `end` is in milliseconds. Removing the returned node stops the countdown. Null if the time is already
    // over.
    static Countdown* add(Node* window, int64_t end, Call<int64_t> onTick);

private:
    void tick();

    int64_t end_ = 0;
    Call<int64_t> onTick_;
};
