#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"
#include "town/effects/Gain.h"

class MapObj;

// An amount that drops in beside the HUD panel that counts it, and fades away.
class HudGain : public Node {
public:
    void initWithValue(int amount, bool earned = true);  // gold that wasn't earned sounds like a payment
    void DoCallBackMoveEnd() { removeFromParent(); }
    void DoOnTimer() { DoCallBackMoveEnd(); }

protected:
    explicit HudGain(Gain gain) : gain_(gain) {}

private:
    Gain gain_;
};

class NewShowExpInfo : public EffectOf<HudGain, Gain::Exp> {};
class NewShowGoldInfo : public EffectOf<HudGain, Gain::Gold> {};
class NewShowHeartInfo : public EffectOf<HudGain, Gain::Heart> {};
class NewShowCashInfo : public EffectOf<HudGain, Gain::Cash> {};

// A product and its amount, rising from the inventory button when it has arrived there.
class ShowHarvestInfo : public Node {
public:
    void initWithProductObj(const MapObj* record);  // one of what it yields
    void initWithIdandAmount(int productId, int amount);
};
