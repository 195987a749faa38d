#pragma once

#include "hud/bars/MenuObj.h"
#include "ui/dialogs/ITHAlertView.h"

class TutorialArrow;

// The bar that replaces the HUD while the player sows, moves or places something. Its buttons lead back,
// switch to the flat view, and finish.
class ModeMenu : public MenuObj {
public:
    void showMenu() override;
    void hideMenu() override;
    void backKey();  // does what the bar's back button does, or else finishes
    void setBtnEnable(bool enabled) { enabled_ = enabled; }
    void tileModeSelect(bool) {}  // the bars look the same in both modes

protected:
    ModeMenu(const std::string& backPicture, const std::string& finishPicture = "edit_btnFinish");
    virtual void onBackSelected() {}
    virtual void onFinishSelected();
    virtual void onFlatSelected(bool upright);
    virtual void slide(bool in);

    bool isBtnEnabled() const { return enabled_; }

    Weak<MenuItem> back_, finish_;

private:
    void guardFinish();
    void pressBack();  // works once, and only while the bar is shown
    void pressFinish();

    Weak<ToggleItem> flat_;
    bool enabled_ = false, finishPressed_ = false;
};

// The bar for sowing, with a picture of the chosen seed.
class TownSowMode : public ModeMenu {
public:
    TownSowMode();
    void setCropImage(const std::string& picture) { cropPicture_ = picture; }
    void showArrow();

private:
    void slide(bool in) override;
    void showFinish();
    void onBackSelected() override;
    void onFinishSelected() override;

    std::string cropPicture_;
    Weak<Node> cropBox_;
    Weak<TutorialArrow> arrow_;
};

// The bar for moving things. It has a switch between objects and ground tiles instead of the back button, and
// the buttons that store everything are at the top of the screen.
class TownEditMode : public ModeMenu, public ITHAlertView {
public:
    TownEditMode();
    Menu* getStoreMenu() const { return storeMenu_.get(); }  // for the HUD to add; may be null
    void callbackTHAlertView(int kind, THAlertView_ButtonType button) override;

private:
    void addStoreMenu();
    void slide(bool in) override;
    void onModeMenuSelected(bool objects);
    void onFlatSelected(bool upright) override;
    void onFinishSelected() override;
    void openStoreWindow(int kind);

    Weak<ToggleItem> mode_;
    Ref<Menu> storeMenu_;
};

// The bar for the preview of a scenery from the shop.
class TownBgEdit : public ModeMenu {
public:
    TownBgEdit() : ModeMenu("edit_btnShop", "edit_btnBuy") {}

private:
    void onBackSelected() override;
    void onFinishSelected() override;
};

// The bar for the preview of a scenery from the storage.
class TownBgInstall : public ModeMenu {
public:
    TownBgInstall() : ModeMenu("installObj_btnInven") {}

private:
    void onBackSelected() override;
    void onFinishSelected() override;
};

// The bar for placing an object from the storage.
class TownInstallMode : public ModeMenu {
public:
    TownInstallMode() : ModeMenu("installObj_btnInven") {}

private:
    void onBackSelected() override;
    void onFinishSelected() override;
};

// The bar for the preview of a larger house.
class MyHouseUpgradeMode : public ModeMenu {
public:
    MyHouseUpgradeMode() : ModeMenu("Upgrade_btnHouse") {}

private:
    void onBackSelected() override;
};

// The bar for placing an object from the shop.
class TownPlaceMode : public ModeMenu {
public:
    TownPlaceMode() : ModeMenu("edit_btnShop") {}

private:
    void onBackSelected() override;
    void onFinishSelected() override;
};
