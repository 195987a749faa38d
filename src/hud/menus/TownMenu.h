#pragma once

#include "hud/menus/BottomBar.h"

class TutorialArrow;

// The buttons along the bottom of the player's own town.
class TownMenu : public BottomBar {
public:
    TownMenu();
    void showMenu() override;
    void hideMenu() override;
    void enable() override { setEnabled(true); }
    void disable() override { setEnabled(false); }
    bool doCloseInfoView() override;

    void refreshCooking();
    void showArrow();
    // The position of the tool button, to which products fly.
    Point getInvenPos() const { return {screen().width - 53, 54}; }
    void invenShakeAniStart();

private:
    void addSocialButtons();
    void addShopButtons();
    void addViewSwitches();
    void setEnabled(bool enabled);
    void followFlatMode();
    bool closeBalloons() override;

    void OnFriendSelected();
    void openTradeView();
    void OnToolBoxSelected();
    void OnFlatSelected(bool upright);
    void OnFSViewSelected(bool hidden);
    void OnShopSelected();
    void OnOpenShop();
    void OnOpenVipShop();
    void openRandomboxTipmenu();
    void OnBoxesSelected(int tab);
    void OnRestSelected();
    void openRestaurantTip();

    MenuItem *tool_ = nullptr, *shop_ = nullptr, *restaurant_ = nullptr;
    ToggleItem* flat_ = nullptr;
    float shopRight_ = 0;
    bool enabled_ = true;
    TipSlot shopBalloon_, boxBalloon_, restaurantTip_;
    Weak<TutorialArrow> arrow_;
};

void bob(Node* badge);  // moves a badge up and down for ever, to catch the eye
