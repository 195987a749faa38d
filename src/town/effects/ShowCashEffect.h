#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// Shows the price of another place in the market. The price rises and fades; then the request for the place
// is sent.
class ShowCashEffect : public Node {
public:
    static constexpr float kSeconds = 1.8f;

    static Ref<ShowCashEffect> createcashEffect() { return make<ShowCashEffect>(); }
    using Node::init;
    bool init(int amount, int slot, TILLHAVEN_CASH_TYPE currency);
    void show(Point) {}  // does nothing, as the caller sets the position
};
