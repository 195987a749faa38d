#pragma once

#include "town/effects/Gain.h"

// An amount that was gained or paid, rising over an object.
class RisingAmount : public Node {
public:
    void initWithValue(int amount);

protected:
    explicit RisingAmount(Gain gain) : gain_(gain) {}

private:
    Gain gain_;
};

class ShowGoldInfo : public EffectOf<RisingAmount, Gain::Gold> {};
class ShowCashInfo : public EffectOf<RisingAmount, Gain::Cash> {};
class ShowHeartInfo : public EffectOf<RisingAmount, Gain::Heart> {};
class ShowExpInfo : public EffectOf<RisingAmount, Gain::Exp> {};  // shows a word instead of the amount
