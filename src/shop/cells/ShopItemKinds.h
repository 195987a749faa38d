#pragma once

#include "shop/cells/ShopItem.h"
#include "ui/dialogs/ITHAlertView.h"

// The shop cards of objects that are placed in the town.

// The card of a shed, factory or theme park
class ShopStructItem : public ShopItem {
protected:
    void DoInitial() override;
};

class ShopTreeItem : public ShopItem {
protected:
    void DoInitial() override;
};

// The card of a decoration, or of a theme, which opens the theme's own list
class ShopObjectItem : public ShopItem {
protected:
    void DoInitial() override;
    void DoInitItemBg() override;
    void DoInitItemIcon() override;
};

// The card of an object that is paid in hearts
class ShopSocialItem : public ShopItem {
protected:
    void DoInitial() override;
};

// The card of the restaurant, which gives eco points, or of a vault, which uses them
class ShopVaultItem : public ShopItem {
protected:
    void DoInitial() override;
    void DoInitItemBg() override;
    void DoInitItemIcon() override;

private:
    bool givesEco() const;
};

// The card of a background, a floor tile or a ground for the town
class ShopBgLandscapeObjectItem : public ShopItem {
protected:
    void DoInitial() override;
    void DoInitItemIcon() override;
};

// The card of a town extension. It is paid at once, as there is nothing to place.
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
