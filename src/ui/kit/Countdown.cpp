/*
 * Tells a callback how many seconds are left, using a node's one-second timer and working the rest
 * out anew from the server clock each time, so late ticks add no error.
 */
#include "ui/kit/Countdown.h"

#include "data/store/DataManager.h"

Countdown* Countdown::add(Node* window, int64_t end, Call<int64_t> onTick)
{
    auto countdown = make<Countdown>();
    countdown->end_ = end;
    countdown->onTick_ = std::move(onTick);
    window->addChild(countdown);
    countdown->schedule(&Countdown::tick, 1);
    countdown->tick();
    // If the time was already over, the first tick has removed the node again.
    return countdown->getParent() ? countdown.get() : nullptr;
}

void Countdown::tick()
{
    Ref<Countdown> alive = this;
    // Both times are cut to whole seconds first: an end of 5900 at time 3100 gives 5 - 3 = 2.
    int64_t left = end_ / 1000 - dataManager()->getServerTimeByMSec() / 1000;
    onTick_(std::max<int64_t>(left, 0));
    if (left <= 0) removeFromParent();
}
