#pragma once

#include "house/market/GoodsPanel.h"
#include "house/market/ListingPrice.h"

class MapObj;
class TutorialArrow;

// The panel that sells goods of the inventory to the shop, or lists them on the player's market stall.
class InventorySellView : public GoodsPanel {
public:
    InventorySellView();
    ~InventorySellView() override;
    // `start` is where the coins of a sale start to fly. `tab` is InventoryTab::kGoods or kStall.
    void DoInitialWith(MapObj* goods, Point start, INENTORY_TAB tab, int);
    void UpdateValue();  // called when the player has entered a PIN
    void closePanel() override;

private:
    using Step = std::function<void(int)>;  // gets -1 or 1

    void DoPanelInitial(INENTORY_TAB tab);
    void openTab(const std::string& picture, const std::string& title);
    void selectTab(int tab);
    struct Stepper {
        Slider* slider;
        Menu* buttons;
    };
    Stepper addStepper(float down, Amount amount, const char* less, const char* more, Call<int> changed,
                       Step step);
    void CheckSellButtonStatus(bool possible);

    // --- Sale to the shop
    void showSale();
    void setSaleCount(int count);
    int64_t saleTotal() const;
    void doSell();

    // --- Listing on the stall (InventorySellViewListing.cpp)
    void showListing();
    void addListingSliders();
    void addFeePanel();
    ListingPrice priceAt(int ratio) const;
    void stepRatio(int direction);
    const char* refusal() const;  // text key of the reason why the goods can't be listed; null when they can
    void CheckStatus();
    void doMarketRegi();

    static constexpr Spot kButtonSpot{Anchor::kBottom, {0, 22}};

    Ref<MapObj> goods_;
    Point start_;
    INENTORY_TAB tab_ = 0;
    int owned_ = 0, saleCount_ = 1;
    int listingCount_ = ListingPrice::kLeastCount, ratio_ = ListingPrice::kLeastRatio;

    Weak<MenuItem> mainButton_, refusalButton_;
    Weak<Slider> countSlider_, ratioSlider_;
    Weak<Node> feePanel_, pinPanel_;
    Weak<Label> countLabel_, totalLabel_, unitLabel_, feeLabel_, depositLabel_, profitLabel_, pinLabel_;
    Weak<TutorialArrow> arrow_;
};
