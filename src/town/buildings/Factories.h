#pragma once

#include <array>

#include "town/buildings/FarmStayObject.h"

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
    bool keepsForGood();
    void touchInFriendsTown();
};

// A factory that looks and sounds like a shed.
class THFactoryShed : public Factory {
public:
    using Factory::Factory;
};
