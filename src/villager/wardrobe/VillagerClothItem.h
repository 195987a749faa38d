#pragma once

#include "ui/lists/ScrollItem.h"

class VilClothData;
struct Price;

// One outfit in the wardrobe, with the buttons that buy, wear and sell it.
class VillagerClothItem : public ScrollItem {
public:
    VillagerClothItem();
    ~VillagerClothItem() override;
    void setItem(VilClothData* cloth);
    int getBGContentSize(E_SCROLL_DIR) override { return int(getContentSize().height); }
    bool ccTouchBegan(Touch*) override { return false; }

private:
    bool isOwned() const;
    bool canBuy() const;
    Price price() const;

    void setButtonMenu();
    void setBuyInfo(Node* button);
    void doBuyCloth();
    void doSellCloth();
    void doChangeCloth();

    Ref<VilClothData> cloth_;
};
