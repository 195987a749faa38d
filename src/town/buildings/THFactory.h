/*
 * Overrides the steps of the production cycle that differ for this building; the base classes call
 * the private ones at fixed points of the cycle.
 */
#pragma once

#include "town/buildings/Factories.h"

// A factory or a theme park. Its moving parts are shown only while it produces.
class THFactory : public Factory {
public:
    using Factory::Factory;
    void initState() override;
    // Bypasses ProductionBuilding, whose version keeps an existing body.
    void initObjectBodyView() override { TillhavenObject::initObjectBodyView(); }
    void reloadAnimation() override;
    void afterWatering() override;

private:
    void produce(const Timing& time) override;
    void keepProduct(const Timing& time) override;
    Stage stageWithoutExpiry() const override { return kReadyForGood; }
    void showFinishedBuilding() override;
    Ref<Animation> partAnimation(const std::string& name, int index) const override;
    void showProduction() override;
    void showMissingIngredients() override;
    void playWorkSound() const;
    void playStartIcon() override;
    void playGatherIcon() override;

    // Server time in milliseconds, set by initState() during the tutorial and otherwise unused.
    int64_t tutorialStart_ = 0;
};
