#pragma once

#include "data/Prelude.h"

// What a new day brings (the stamp, the gift, letters and missions) comes with the town. A player who returns
// on another day to a shop, or to work in the town, keeps that, and the town is loaded when it is done.
class NewDay : public Object {
public:
    static NewDay* shared() { return single<NewDay>(); }
    void townArrived();  // the server has sent the whole town
    void await();
    void awaitStamps();  // asks for the stamps again as soon as the player is free
    bool isAwaited();    // whether a new day, or the stamps, will come as soon as the player is free

private:
    int64_t loaded_ = 0;  // the day of the town, in days since 1970
};
