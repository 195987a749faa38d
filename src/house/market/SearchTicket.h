#pragma once

#include <cstdint>

// The first search opens the whole market for a few minutes. Then it is closed for an hour, unless the player
// buys a new ticket.
struct SearchTicket {
    enum State { Unused = 0, Running = 1, Over = 2 };

    static SearchTicket now();

    State state = Unused;
    int64_t secondsLeft = 0;  // in this state
};
