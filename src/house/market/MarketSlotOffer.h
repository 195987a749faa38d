#pragma once

#include "data/codes/Currency.h"
#include "house/market/MarketItem.h"
#include "ui/dialogs/NPCViewDelegate.h"

// The last cell of the player's stall. It sells one more slot.
class MarketSlotOffer : public MarketItem, public NPCViewDelegate {
public:
    void setMarketSlotInfo(const Dictionary* offer);
    void npcBtnSelected() override;

private:
    void tapped() override {}  // only the cell's button buys the slot
    void askToBuy();
    void buy();

    Currency currency_ = Currency::Gold;
    int price_ = 0, slots_ = 0;
    Weak<MenuItem> button_;
};
