#pragma once

#include "ui/parts/FullScreenView.h"

class CashShopView;
class ObjectShopView;
class ShopFreeSeedView;
class TutorialArrow;

// The main shop of the player's own town. The screen manager stores the tabs, the filters and the item to
// scroll to, so the caller sets those before it opens the shop.
class ShopView : public FullScreenView {
public:
    ShopView();
    ~ShopView() override;
    void DoInitial();
    void DoCloseButton() override;
    void levelChanged() override;

    SHOP_TAB_TYPE get_Type() const { return type_; }
    void DoInitTableView(SHOP_TAB_TYPE tab);
    ObjectShopView* getObjectShopView() const { return objectPage_.get(); }
    // Called after a purchase; does nothing unless the cash page is shown
    void updateCashShopView(SHOP_TAB_TYPE tab);

    // --- Free cash
    void selectTapjoyView();  // asks the server, whose reply calls openTapjoyView()
    void openTapjoyView(bool available, int today, int most);
    void tapJoyShopBtnRefresh();
    void tapJoyShopTimeLabel(int seconds);

private:
    void addTopTabs();
    void addPromotion();
    void DoOnSelectedTabButton(Node* tab);
    void DoSelectedTabButton(SHOP_TAB_TYPE tab);
    void pointAt(Point at);

    SHOP_TAB_TYPE type_ = 0;
    Weak<TabBar> tabs_;
    Weak<ObjectShopView> objectPage_;
    Weak<CashShopView> cashPage_;
    Weak<TutorialArrow> arrow_;
    // Kept after it closes, because it is the delegate of the guide's dialogue
    Ref<ShopFreeSeedView> freeSeeds_;
};
