#pragma once

// A number that lies in memory only under the mask of this run.
class Masked {
public:
    Masked(int value = 0);
    operator int() const;
    Masked& operator+=(int n) { return *this = *this + n; }
    Masked& operator-=(int n) { return *this = *this - n; }

private:
    int stored_;
};
