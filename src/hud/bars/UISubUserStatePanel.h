#pragma once

#include "hud/bars/MenuObj.h"

class CountLabel;

// Hearts, gold and cash at the top of a full-screen window. It takes no taps.
class UISubUserStatePanel : public MenuObj {
public:
    UISubUserStatePanel();
    // Filled, with its top right corner at the spot. The window keeps the result, to refresh it.
    static Ref<UISubUserStatePanel> addTo(Node* window, Spot topRight = fromTopRight(32, 0), int z = 100);

    void SocialUpdate();
    void GoldUpdate();
    void CashUpdate();
    void updateAll();

private:
    CountLabel *hearts_ = nullptr, *gold_ = nullptr, *cash_ = nullptr;
};
