#pragma once

#include "town/objects/TillhavenObject.h"

struct Timing;

// A building whose parts move only while it works.
class WorkingBuilding : public TillhavenObject {
public:
    using TillhavenObject::TillhavenObject;
    void reloadAnimation() override;
    void hideBody(bool hide) override;
    void animateWithState() override;
};

// Base of sheds, factories and vaults. Such a building is first constructed and then repeats one cycle: idle,
// producing, ready, collected. A product that isn't collected in time spoils and must be cleaned away.
class ProductionBuilding : public WorkingBuilding {
public:
    using WorkingBuilding::WorkingBuilding;

    void initState() override;
    void initStateWithTime() override;
    virtual void buildingStateWithTime();
    void resumePulse() override;
    void afterCompleteNow() override;

    void initStateView() override;
    void initObjectBodyView() override;
    bool existBody() const override;
    void viewObjectPanel(bool show) override;

    void touchAction() override;
    void afterWatering() override;
    void harvest() override;
    void clean() override { harvest(); }

    AtOnce_Do_Type atOnceDoType() const override;
    void onOnceHarvest() override;
    void onOnceClean() override;

    void placeOK() override;
    void installOK() override;

protected:
    // The stage that is drawn. The pictures of a construction are named after the numbers of its two halves.
    enum Stage { kUndrawn, kFirstHalf, kSecondHalf, kProducing = 1, kReady = 2, kReadyForGood = 4 };

    void pulse() override;
    virtual void produce(const Timing& time);  // updates a running production
    virtual void endProduction(const Timing& time);
    virtual void keepProduct(const Timing& time);  // updates a finished product, which may spoil
    virtual void finishConstruction();
    virtual void startConstruction();
    virtual void startAfterInstall();
    void showProducing(const Timing& time);
    void showReady(Stage stage);
    void spoil();
    void becomeIdle();
    bool isWaiting() const;  // idle, ready or spoilt: the next step is the player's

    virtual void showFinishedBuilding();
    virtual void showWaitingBubble() { initObjectStatePanel(true); }

    virtual void tapProducing();
    virtual void tapSpoilt();
    virtual void tapIdle();
    virtual void showMissingIngredients();
    // Returns false for an unknown product, and the building stays ready.
    virtual bool takeProduct(bool inBulk);
    virtual void playStartIcon();
    virtual void playGatherIcon();
    void placeIcon(Node* icon, float shift = -10) const;
    void startProduction();
    void SoundShed() const;
};
