#pragma once

#include "hud/bars/CurrencyPanels.h"
#include "hud/bars/TipSlot.h"

class TutorialArrow;

// Shows the eco points that are still free, with a tooltip about them and a notice when they change.
class EcoPanel : public TopPanel {
public:
    explicit EcoPanel(float x);
    void setEcoInfo(int used, float usedShare);
    void OnEcoSelected();
    void OnNewEcoSelected(int change);
    void hideArrow();

    void hideMenu() override;
    bool doCloseInfoView() override;

private:
    Node* openTip(const char* background, float x);
    void fillEcoInfoView(Node* tip);
    static void fillNewEcoInfoView(Node* tip, int change);
    void openStructureShop();

    Weak<Sprite> bar_;
    float freeShare_ = 0;  // below 0 when more eco points are used than the town has
    TipSlot tip_;
    Weak<TutorialArrow> arrow_;
};
