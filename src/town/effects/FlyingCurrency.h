#pragma once

#include "town/effects/Gain.h"

class TillhavenObject;
class Villager;

// Pictures of a currency or of experience. They hop out of an object or a villager and fly to the HUD panel
// that shows the total. The first picture that arrives adds the whole amount.
class FlyingCurrency : public FlyingEffect {
public:
    void initWithVilObj(Villager* villager, int amount, int pictures);
    void initWithTillhavenObj(TillhavenObject* /*object*/, int amount) { initWithVilObj(nullptr, amount, 1); }

    void rewardShowIconMove() { DoInitMove(); }  // all pictures hop again
    void DoFriendIconMove();                     // the last picture flies to the inventory button
    Rect getObjectRect() const;                  // the villager's rectangle; empty without a villager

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
