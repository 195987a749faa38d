#pragma once

#include "shop/boxes/RandomBoxItem.h"

// The card of a random box. Beside the buy button it shows the discount or the time until the next discount,
// a button to buy several boxes, or how many of a limited number are sold.
class RandomBoxItem_new : public RandomBoxItem {
public:
    void onExit() override;

protected:
    static constexpr int kShortOfCash = 3482;

    struct Look {
        Point origin;  // of the background
        const char* titlePlate;
        float nameDown, nameWidth, lockScale;
        const char* afterCountdown;  // a text's key, or null
    };
    virtual const Look& look() const;
    void DoInitial() override;
    void buyRandomBoxPress() override;
    void buyRandomBox();

private:
    Node* addSaleItem(Point at);
    void addToPlate(const std::string& text, Spot at, OutlineStyle style, Point anchor = Anchor::kTopLeft);
    void showSoldCount();
    void updateTimeLimit();
    void buyMutiItem();

    Weak<Node> plate_, bulkWindow_;
};
