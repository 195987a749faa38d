#pragma once

#include "town/buildings/ProductionBuilding.h"

// A savings building. It needs no ingredients and pays repeatedly until its term ends, which is the record's
// expiry time. It gets the pulse even while it is idle, because the term goes on.
class THVault : public ProductionBuilding {
public:
    using ProductionBuilding::ProductionBuilding;

    void initState() override;
    void buildingStateWithTime() override;
    void resumePulse() override;
    void touchAction() override;
    void completeNow() override;
    void afterCompleteNow() override;
    AtOnce_Do_Type atOnceDoType() const override;
    void onOnceClean() override {}  // a vault whose term has ended can't be cleaned away

private:
    void pulse() override;
    void produce(const Timing& time) override;
    void keepProduct(const Timing& time) override;
    void startConstruction() override;
    void finishConstruction() override;
    void startAfterInstall() override;
    void clearRun();

    void tapProducing() override;
    void tapSpoilt() override;
    void tapIdle() override { startProduction(); }
    bool takeProduct(bool inBulk) override;
};
