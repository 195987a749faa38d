#pragma once

#include <array>

#include "town/buildings/FarmStayObject.h"

// Base of both factory classes. While a guest stays, the product doesn't spoil, and the cards of the stay
// replace the factory's bubble.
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
    std::array<Node*, 3> cards() const;  // null for a card that isn't shown
    bool keepsForGood();
    void touchInFriendsTown();
};

// A factory that looks and sounds like a shed.
class THFactoryShed : public Factory {
public:
    using Factory::Factory;
};
