#pragma once

#include "hud/panels/ProductionWindow.h"
#include "ui/dialogs/ITHAlertView.h"
#include "ui/parts/Price.h"

class FactoryUpgradeCard;
class FarmStayInviteCard;

// Shows the owner an object that grows, produces, waits or is being built. The owner can finish it for cash.
// The cards for upgrades and farm stays slide out at the sides.
class ObjectInfoPanel : public ProductionWindow, public ITHAlertView {
public:
    ObjectInfoPanel();
    void doInitial(TillhavenObject* object, bool ingredientsMissing);
    void doClose() override;
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

    void updateSecretFarmStay();          // called when a PIN was set
    void removeFactoryUpgradeInfoView();  // called when the server has confirmed an upgrade

private:
    bool showsAmountOf(int productType) const override;
    void addProgress(bool ingredientsMissing);
    void addIngredients();
    void addIngredient(Point at, const std::string& id, int needed);
    void openMarketView();

    Label* addFinishButton(bool ingredientsMissing);
    Label* addNoFinishPlate();
    void doCompleteNowButton();
    void doUsingCash();
    void doDisableAlarm();

    void addSideCards();
    void addUpgradeCard();
    void addStayCard(Ref<Node> card);
    void slideOutCard(Node* card, float direction);
    void askForUpgrade(bool withGold);

    Price price_;  // the button's price: to finish the object, or to go on with a vault
    Weak<FactoryUpgradeCard> upgradeCard_;
    Weak<FarmStayInviteCard> inviteCard_;
};
