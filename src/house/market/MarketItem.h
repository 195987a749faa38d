#pragma once

#include "data/records/shop/MarketItemdata.h"
#include "ui/lists/ScrollItem.h"

inline constexpr int kFreeStallSlots = 3;
int stallSlots();  // how many listings the player's stall can hold

// A slot of the player's stall, either with a listing or empty.
class MarketItem : public ScrollItem {
public:
    using ScrollItem::setIteminfo;
    bool setIteminfo(MarketItemdata* listing) override;  // null: the slot is empty
    int getSlotIndex() const { return slot_; }           // the first slot is 1
    void setSlotIndex(int slot) { slot_ = slot; }

    // Adds a row of cells at the bottom of a window.
    static Node* addRow(Node* sheet, Ref<Array> cells);

protected:
    virtual void Regi();  // shows the listing
    void tapped() override;

    void showBackground(const std::string& picture);  // replaces everything that the cell showed before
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
