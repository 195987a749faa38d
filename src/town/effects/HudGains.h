#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"
#include "town/effects/Gain.h"

class MapObj;

// An amount that appears beside the HUD panel of its currency and fades away.
class HudGain : public Node {
public:
    // Gold with `earned` false plays the sound of a payment.
    void initWithValue(int amount, bool earned = true);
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

// A product and its amount, which rise from the inventory button when the product has arrived there.
class ShowHarvestInfo : public Node {
public:
    void initWithProductObj(const MapObj* record);  // shows one unit of the record's product
    void initWithIdandAmount(int productId, int amount);
};
