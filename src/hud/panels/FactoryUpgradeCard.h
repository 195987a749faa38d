#pragma once

#include "ui/kit/Kit.h"

class MapObj;
class TillhavenObject;

// Beside a shed's, factory's or theme park's window: what its present and its next step add to a harvest, and
// the buttons that buy the next one.
class FactoryUpgradeCard : public Sprite {
public:
    // `buy` is called with whether the player chose gold.
    bool init(TillhavenObject* factory, Call<bool> buy);
    void celebrate();  // the step just bought; then the card offers the next one

    static int goldPrice(const MapObj& factory);

private:
    using Sprite::init;
    void offerNextStep();
    void addPrices(const MapObj& record, bool onOffer);
    void onByGold() { buy_(true); }
    void onBySeed() { buy_(false); }

    Weak<TillhavenObject> factory_;
    Call<bool> buy_;
};
