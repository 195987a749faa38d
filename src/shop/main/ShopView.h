#pragma once

#include "ui/parts/FullScreenView.h"

class CashShopView;
class ObjectShopView;
class ShopFreeSeedView;
class TutorialArrow;

// The main shop of the own town. It remembers nothing itself: tabs, filters and the item to open at are kept
// by the screen manager, so whoever opens it sets those first.
class ShopView : public FullScreenView {
public:
    ShopView();
    ~ShopView() override;
    void DoInitial();
    void DoCloseButton() override;

    SHOP_TAB_TYPE get_Type() const { return type_; }
    void DoInitTableView(SHOP_TAB_TYPE tab);
    ObjectShopView* getObjectShopView() const { return objectPage_.get(); }
    void updateCashShopView(SHOP_TAB_TYPE tab);  // after a purchase; nothing unless the cash page is shown

    // --- Free cash
    void selectTapjoyView();  // asks the server, whose reply opens the pop-up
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
    Ref<ShopFreeSeedView> freeSeeds_;  // kept when it closes: it answers the guide's dialogue
};
