#pragma once

#include "hud/panels/ProductionWindow.h"

// Shows a friend's running factory to a visitor, who can ask for a stay there. A secret stay needs the right
// PIN first.
class ObjectFarmStayInfoPanel : public ProductionWindow {
public:
    ObjectFarmStayInfoPanel();
    // A factory without its ingredients takes no guest, so the button is grey.
    void doInitial(TillhavenObject* factory, bool ingredientsMissing = false);
    bool matchFarmStayPassword();  // compares the number that was typed on the PIN pad

private:
    bool showsAmountOf(int productType) const override;
    void doInitGeneratedTime() { countDown(secondsLeft()); }
    void countDown(int64_t left);
    void initRequestFarmStayButton();
    void doCompleteNowButton();
    bool needsPin() const;
    void removeView() override;

    Weak<Node> requestMenu_;
    bool pinMatched_ = false, ingredientsMissing_ = false;
};
