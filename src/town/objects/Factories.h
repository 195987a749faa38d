#pragma once

#include <array>

#include "town/objects/FarmStayObject.h"

// What the two kinds of factory share: a guest's cards take the place of the bubble, and a product for which
// a guest has stayed doesn't spoil.
class Factory : public FarmStayObject {
public:
    using FarmStayObject::FarmStayObject;
    void viewObjectPanel(bool show) override;
    void touchAction() override;
    void afterWatering() override;
    void harvest() override;

protected:
    void keepProduct(const Timing& time) override;
    void endProduction(const Timing& time) override;
    virtual Stage stageWithoutExpiry() const { return kReady; }
    void showWaitingBubble() override;
    void tapProducing() override;
    virtual void showProduction();
    bool takeProduct(bool inBulk) override;
    void openStayOrInfo();

private:
    bool hasStay(FARMSTAY_STATUS status) const;
    std::array<Node*, 3> cards() const;  // null where one isn't shown
    void touchInFriendsTown();
};

// A factory that looks and sounds like a shed.
class THFactoryShed : public Factory {
public:
    using Factory::Factory;
};

// A factory or a theme park. Its moving parts are there only while it produces.
class THFactory : public Factory {
public:
    using Factory::Factory;
    void initState() override;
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

    int64_t tutorialStart_ = 0;
};
