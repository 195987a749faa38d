#pragma once

#include "shop/cells/ShopItem.h"
#include "ui/dialogs/ITHAlertView.h"

// The cards of what is placed in the town.

// A shed, factory or theme park
class ShopStructItem : public ShopItem {
protected:
    void DoInitial() override;
};

class ShopTreeItem : public ShopItem {
protected:
    void DoInitial() override;
};

// A decoration, or the door to a theme
class ShopObjectItem : public ShopItem {
protected:
    void DoInitial() override;
    void DoInitItemBg() override;
    void DoInitItemIcon() override;
};

// Paid in hearts
class ShopSocialItem : public ShopItem {
protected:
    void DoInitial() override;
};

// The restaurant, which gives eco points, or a vault, which uses them
class ShopVaultItem : public ShopItem {
protected:
    void DoInitial() override;
    void DoInitItemBg() override;
    void DoInitItemIcon() override;

private:
    bool givesEco() const;
};

// A background, a floor tile or the ground of the town
class ShopBgLandscapeObjectItem : public ShopItem {
protected:
    void DoInitial() override;
    void DoInitItemIcon() override;
};

// A larger town. It is paid at once, as there is nothing to place.
class ShopMapItem : public ShopItem, public ITHAlertView {
public:
    void actionItem() override;
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

protected:
    void DoInitial() override;
    void DoInitItemIcon() override;

private:
    void addLine(const std::string& text, int slot, bool met);
};
