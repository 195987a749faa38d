#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// Reports the whole seconds that are left until a moment of the server's time: at once, then every second.
// The last that it reports is 0.
class Countdown : public Node {
public:
    // `end` in milliseconds. Removing the returned node ends it earlier; null when it is over already.
    static Countdown* add(Node* window, int64_t end, Call<int64_t> onTick);

private:
    void tick();

    int64_t end_ = 0;
    Call<int64_t> onTick_;
};
