#pragma once

#include "town/effects/Gain.h"

class TillhavenObject;
class Villager;

// Currency or experience that hops out of an object or a villager and flies to the panel that counts it. The
// first picture that arrives hands over the whole amount.
class FlyingCurrency : public FlyingEffect {
public:
    void initWithVilObj(Villager* villager, int amount, int pictures);
    void initWithTillhavenObj(TillhavenObject* /*object*/, int amount) { initWithVilObj(nullptr, amount, 1); }

    void rewardShowIconMove() { DoInitMove(); }  // all hop once more
    void DoFriendIconMove();                     // the last picture goes to the inventory button instead
    Rect getObjectRect() const;                  // of the villager; empty without one

protected:
    explicit FlyingCurrency(Gain gain) : gain_(gain) {}

private:
    void DoInitMove();
    void DoIconMove(Node* picture, int side);
    void DoFriendInvenAni();
    void DoExpAni();

    Gain gain_;
    int amount_ = 0;
    Weak<Villager> villager_;
};

class ObjectTakeHeartShowInfo : public EffectOf<FlyingCurrency, Gain::Heart> {};
class ObjectTakeGoldShowInfo : public EffectOf<FlyingCurrency, Gain::Gold> {};
class ObjectTakeCashShowInfo : public EffectOf<FlyingCurrency, Gain::Cash> {};
class ObjectTakeExpShowInfo : public EffectOf<FlyingCurrency, Gain::Exp> {};
