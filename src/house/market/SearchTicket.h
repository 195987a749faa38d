#pragma once

#include <cstdint>

// Limits the market search. The first search starts a ticket that allows searches for a few minutes. Then the
// player must wait an hour or buy a new ticket.
struct SearchTicket {
    enum State { Unused = 0, Running = 1, Over = 2 };

    static SearchTicket now();

    State state = Unused;
    int64_t secondsLeft = 0;  // until the current state ends
};
