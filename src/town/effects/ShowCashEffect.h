#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// What a further place in the market costs rises and fades; then the place is asked for.
class ShowCashEffect : public Node {
public:
    static constexpr float kSeconds = 1.8f;

    static Ref<ShowCashEffect> createcashEffect() { return make<ShowCashEffect>(); }
    using Node::init;
    bool init(int amount, int slot, TILLHAVEN_CASH_TYPE currency);
    void show(Point) {}  // whoever makes it places it

private:
    void DoAniClose();

    int slot_ = 0;
};
