/*
 * Tells a callback the seconds left until a server time, at once and then every second, and
 * removes itself after telling 0.
 */
#include "ui/Countdown.h"

#include "data/DataManager.h"

Countdown* Countdown::add(Node* window, int64_t end, Call<int64_t> tell)
{
    auto countdown = make<Countdown>();
    countdown->end_ = end;
    countdown->tell_ = std::move(tell);
    window->addChild(countdown);
    countdown->schedule(&Countdown::tick, 1);
    countdown->tick();
    return countdown;
}

void Countdown::tick()
{
    // Keeps the countdown alive if tell_ removes it from the window.
    Ref<Countdown> alive = this;
    int64_t left = end_ / 1000 - DataManager::shareInstance()->getServerTimeByMSec() / 1000;
    tell_(std::max<int64_t>(left, 0));
    if (left <= 0) removeFromParent();
}
