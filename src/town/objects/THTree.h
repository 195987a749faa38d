#pragma once

#include "town/objects/TillhavenObject.h"

// A fruit tree. It needs water, grows in two stages and bears fruit. After the harvest it needs water again.
// It never withers.
class THTree : public TillhavenObject {
public:
    using TillhavenObject::TillhavenObject;

    void initState() override;
    void initStateWithTime() override;
    void initStateView() override;
    void resumePulse() override;
    void viewObjectPanel(bool show) override;

    void touchAction() override;
    void afterWatering() override;
    void harvest() override;
    void afterCompleteNow() override;

    AtOnce_Do_Type atOnceDoType() const override;
    void onOnceWater() override;
    void onOnceHarvest() override;

    void placeOK() override;
    void installOK() override;

private:
    void pulse() override;
    void showThirsty();
};
