#pragma once

#include "town/objects/TillhavenObject.h"

// A crop field, empty or sown. A crop needs water, grows in three stages, ripens, and withers when it is left
// too long.
class THCrop : public TillhavenObject {
public:
    using TillhavenObject::TillhavenObject;
    bool init() override;

    void initState() override;
    void initStateWithTime() override;
    void initStateView() override;
    void resumePulse() override;
    bool existBody() const override;
    void flipItem() override;
    void viewObjectPanel(bool show) override;

    void sowing() override;
    void seedEmptyField(MapObj* seed);  // sows `seed` if the player can pay for it
    void seedField(bool local);  // sows the chosen seed; with `local` the caller pays and sends the request

    void touchAction() override;
    void startWatering() override;
    void afterWatering() override;
    void harvest() override;
    void clean() override;
    void revive() override;
    void afterCompleteNow() override;

    AtOnce_Do_Type atOnceDoType() const override;
    void onOnceWater() override;
    void onOnceHarvest() override;
    void onOnceClean() override;

    void placeOK() override;
    void installOK() override;
    void onPurchase() override;

private:
    void pulse() override;
    void stayRipe();
    void grow();
    void growInTutorial();
    void wither();
    void addSoil();
    void showEmptyField();
    void pick();
    bool takeHarvest(bool inBulk);  // returns false for an unknown product, and the crop stays ripe
    void touchInFriendsTown();

    Ref<Sprite> groundSprite_;
    int64_t tutorialStart_ = 0;
};
