#pragma once

#include "hud/bars/MenuObj.h"

class CountLabel;

// A plate in the row at the top of the town.
class TopPanel : public MenuObj {
public:
    void showMenu() override { showTopMenu(); }
    void hideMenu() override { hideTopMenu(); }
    // The position of the panel's top left corner.
    Point getPanelPosition() const { return onLayer(getPosition()); }

protected:
    TopPanel() : MenuObj(kAboveScreen, kFullWidth) {}
    template <class W>
    void addPlate(W* panel, const Button<W>& plate, When when)
    {
        plate_ = add(panel, plate, when);
        setPosition(plate.at.on(buttons()));
    }
    void showCount(int64_t count);

    ImageItem* plate_ = nullptr;
    CountLabel* count_ = nullptr;
};

// The picture and layout of a currency's plate, here and in UISubUserStatePanel.
struct PursePlate {
    const char* picture;
    Color ink;
    CountLabel* addCount(Node* plate, float fromRight, float aboveMiddle = 3) const;
};
inline constexpr PursePlate kHeartPlate{"gnv_heart_bg@2x.png", kWhite},
    kGoldPlate{"gnv_gold_bg@2x.png", {255, 219, 126}}, kCashPlate{"gnv_cash_bg@2x.png", {156, 238, 91}};

// Shows the player's hearts.
class SocialPanel : public TopPanel {
public:
    explicit SocialPanel(float x);
    void setSocialPointInfo(int hearts) { showCount(std::max(hearts, 0)); }
    Point getSocialPanelPos() const { return getPosition(); }

private:
    void OnSocialPanelSelected();
};

// Shows the player's gold.
class GoldPanel : public TopPanel {
public:
    explicit GoldPanel(float x);
    void setGoldInfo(int gold) { showCount(gold); }

private:
    void OnGoldPanelSelected();
};

// Shows the player's cash, the button that buys more, and the label of a running level-up sale.
class CashPanel : public TopPanel {
public:
    CashPanel();
    void setCashInfo(int cash) { showCount(cash); }
    void refreshSaleMenu();
    void showMenu() override;
    void hideMenu() override;

private:
    void OnCashSelected();
    void OnSeedSale();

    ImageItem* sale_ = nullptr;
};
