#pragma once

#include "hud/bars/MenuObj.h"
#include "ui/dialogs/ITHAlertView.h"

class TutorialArrow;

// The bar that takes the HUD's place while the player sows, moves or places: back to where the thing came
// from, the flat view, and finish.
class ModeMenu : public MenuObj {
public:
    void showMenu() override;
    void hideMenu() override;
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
    void pressBack();  // once, and only while the bar is up

    Weak<ToggleItem> flat_;
    bool enabled_ = false;
};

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

// Has a switch between objects and ground tiles in place of the back button, and at the screen's top the
// buttons that store everything.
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

// A scenery from the shop is being tried out.
class TownBgEdit : public ModeMenu {
public:
    TownBgEdit() : ModeMenu("edit_btnShop", "edit_btnBuy") {}

private:
    void onBackSelected() override;
    void onFinishSelected() override;
};

// A scenery from the storage is being tried out.
class TownBgInstall : public ModeMenu {
public:
    TownBgInstall() : ModeMenu("installObj_btnInven") {}

private:
    void onBackSelected() override;
    void onFinishSelected() override;
};

class TownInstallMode : public ModeMenu {
public:
    TownInstallMode() : ModeMenu("installObj_btnInven") {}

private:
    void onBackSelected() override;
    void onFinishSelected() override;
};

class MyHouseUpgradeMode : public ModeMenu {
public:
    MyHouseUpgradeMode() : ModeMenu("Upgrade_btnHouse") {}

private:
    void onBackSelected() override;
};

class TownPlaceMode : public ModeMenu {
public:
    TownPlaceMode() : ModeMenu("edit_btnShop") {}

private:
    void onBackSelected() override;
};
