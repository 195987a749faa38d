#pragma once

#include "house/market/MarketItemdata.h"
#include "ui/lists/ScrollItem.h"

inline constexpr int kFreeStallSlots = 3;
int stallSlots();  // how many listings the player's stall holds

// A slot of the player's stall: one of their listings, or room for one.
class MarketItem : public ScrollItem {
public:
    using ScrollItem::setIteminfo;
    bool setIteminfo(MarketItemdata* listing) override;  // null: the slot is empty
    int getSlotIndex() const { return slot_; }           // counted from 1
    void setSlotIndex(int slot) { slot_ = slot; }

    // Cells in a row along the foot of a sheet.
    static Node* addRow(Node* sheet, Ref<Array> cells);

protected:
    virtual void Regi();  // shows the listing
    void tapped() override;

    void showBackground(const std::string& picture);  // in place of all that it showed
    void showGoods(bool available = true);
    void addLock();
    void addAmountAndPrice(int amount, Color amountInk);

    Ref<MarketItemdata> listing_;

private:
    void RegiAdd();

    int slot_ = 0;
};

// A listing on a friend's stall.
class FrnMarketItem : public MarketItem {
private:
    void Regi() override;
    void tapped() override;
};
