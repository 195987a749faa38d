#pragma once

#include "hud/bars/MenuObj.h"

class CountLabel;

// Shows hearts, gold and cash at the top of a full-screen window. It takes no taps.
class UISubUserStatePanel : public MenuObj {
public:
    UISubUserStatePanel();
    ~UISubUserStatePanel() override;
    // Creates the panel with its values and adds it to a window, with its top right corner at `topRight`. It
    // shows every change of the purse for as long as the window keeps the result.
    static Ref<UISubUserStatePanel> addTo(Node* window, Spot topRight = fromTopRight(32, 0), int z = 100);

    void SocialUpdate();
    void GoldUpdate();
    void CashUpdate();
    void updateAll();
    static void refreshOpenWindows();  // when a currency changes

private:
    CountLabel *hearts_ = nullptr, *gold_ = nullptr, *cash_ = nullptr;
};
