#pragma once

#include "town/effects/Gain.h"

class TillhavenObject;
class Villager;

// Currency or experience that hops out of an object or a villager and flies to the panel that counts it. The
// first picture that arrives hands over the whole amount.
class FlyingCurrency : public FlyingEffect {
public:
    void initWithVilObj(Villager* /*villager*/, int amount, int pictures) { DoInitMove(amount, pictures); }
    void initWithTillhavenObj(TillhavenObject* /*object*/, int amount) { DoInitMove(amount, 1); }

protected:
    explicit FlyingCurrency(Gain gain) : gain_(gain) {}

private:
    void DoInitMove(int amount, int pictures);
    void DoIconMove(Node* picture, int side);
    void DoExpAni();

    Gain gain_;
    int amount_ = 0;
};

class ObjectTakeHeartShowInfo : public EffectOf<FlyingCurrency, Gain::Heart> {};
class ObjectTakeGoldShowInfo : public EffectOf<FlyingCurrency, Gain::Gold> {};
class ObjectTakeCashShowInfo : public EffectOf<FlyingCurrency, Gain::Cash> {};
class ObjectTakeExpShowInfo : public EffectOf<FlyingCurrency, Gain::Exp> {};
