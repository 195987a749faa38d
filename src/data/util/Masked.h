#pragma once

// A number that is stored in memory only in masked form. The mask is drawn anew for each run.
class Masked {
public:
    Masked(int value = 0);
    operator int() const;
    Masked& operator+=(int n) { return *this = *this + n; }
    Masked& operator-=(int n) { return *this = *this - n; }

private:
    int stored_;
};
