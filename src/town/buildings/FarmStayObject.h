#pragma once

#include "town/buildings/ProductionBuilding.h"

class FarmStayCompletePanel;
class FarmStayRequestPanel;
class FarmStayStatusPanel;
class ObjectFarmStayInfoPanel;

// A building at which a friend can stay while it produces. It holds the data of the stay and the cards that
// show it. Functions named "remove…" play a card's closing animation, those named "close…" end it at once.
class FarmStayObject : public ProductionBuilding {
public:
    explicit FarmStayObject(MapObj* record);
    ~FarmStayObject() override;

    void setFarmStayInfo(FarmStayInfo* stay) override;
    FarmStayInfo* getFarmStayInfo() const override { return farmStayInfo_.get(); }
    void setSecretFarmStayInfo(SecretFarmStayInfo* stay) override;
    SecretFarmStayInfo* getSecretFarmStayInfo() const override { return secretFarmStayInfo_.get(); }
    bool ccTouchBegan(Touch* touch) override;

    void updateFarmStayPanel() override;
    void showFarmStayStatusPanel() override;
    void removeFarmStayStatusPanel() override;
    void closeFarmStayStatusPanel() override;
    void doShowFarmStayStatusPanel() override;
    void removeFarmStayAcceptPanel() override;
    void showFarmStayRequestPanel() override;
    void removeFarmStayRequestPanel() override;
    void closeFarmStayRequestPanel() override;
    void doShowFarmStayRequestPanel() override;
    void showFarmStayCompletePanel() override;
    void removeFarmStayCompletePanel() override;
    void closeFarmStayCompletePanel() override;

    void showObjectFarmStayInfoPanel() override;
    void closeObjectFarmStayInfoPanel() override;
    void removeObjectFarmStayInfoPanel() override;
    void updateSecretFarmStay() override;
    bool matchFarmStayPassword() override;
    void forgetFarmStays();  // the open and the secret stay, here and in DataManager

protected:
    Ref<FarmStayStatusPanel> statusCard_;
    Ref<FarmStayRequestPanel> requestCard_;
    Ref<FarmStayCompletePanel> completeCard_;

private:
    void chooseVisitorsCard();
    void chooseOwnersCard();

    Ref<FarmStayInfo> farmStayInfo_;
    Ref<SecretFarmStayInfo> secretFarmStayInfo_;
    Ref<ObjectFarmStayInfoPanel> farmStayInfoPanel_;
};
