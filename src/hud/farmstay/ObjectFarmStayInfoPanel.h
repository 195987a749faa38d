#pragma once

#include "hud/panels/ProductionWindow.h"

// Shows a visitor a friend's running factory, and asks for a stay there. A secret stay wants its PIN
// first.
class ObjectFarmStayInfoPanel : public ProductionWindow {
public:
    ObjectFarmStayInfoPanel();
    // Without its ingredients the factory takes no stay: the button is grey then.
    void doInitial(TillhavenObject* factory, bool ingredientsMissing = false);
    bool matchFarmStayPassword();  // compares what was typed on the PIN pad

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
