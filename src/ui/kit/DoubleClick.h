#pragma once

#include "engine/core/Clock.h"

// For a button that opens something with one click and closes it with the next. Whoever double-clicks it
// wants it open, so the second click of the two must not close it.
class DoubleClick {
public:
    void opened() { openedAt_ = engine::Clock::milliseconds(); }
    // Whether it opened so recently that this click may belong to the same double click.
    bool isSecond() const
    {
        constexpr int64_t kLongest = 400;  // ms
        const int64_t passed = engine::Clock::milliseconds() - openedAt_;
        return passed >= 0 && passed < kLongest;
    }

private:
    int64_t openedAt_ = 0;  // ms
};
