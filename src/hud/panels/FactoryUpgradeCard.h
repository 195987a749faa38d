#pragma once

#include "ui/kit/Kit.h"

class MapObj;
class TillhavenObject;

// The card beside the window of a shed, factory or theme park. It shows what the present and the next upgrade
// add to a harvest, and has the buttons that buy the next one.
class FactoryUpgradeCard : public Sprite {
public:
    // `buy` is called with true when the player pays with gold, and false for cash.
    bool init(TillhavenObject* factory, Call<bool> buy);
    void celebrate();  // celebrates the upgrade that was just bought, then offers the next one

private:
    using Sprite::init;
    void offerNextStep();
    void addPrices(const MapObj& record, bool onOffer);
    void onByGold() { buy_(true); }
    void onBySeed() { buy_(false); }

    Weak<TillhavenObject> factory_;
    Call<bool> buy_;
};
