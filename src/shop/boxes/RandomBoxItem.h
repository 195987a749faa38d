#pragma once

#include "shop/boxes/BoxOrder.h"
#include "ui/parts/Card.h"

// Base of the cards for random boxes and packages. It has a buy button with the price, and a button that
// lists the contents.
class RandomBoxItem : public Card {
public:
    bool setIteminfo(THRandomBox* box) override;
    using Card::setIteminfo;

protected:
    static constexpr float kMargin = 14;  // around the row of buttons

    virtual void DoInitial() = 0;
    virtual void buyRandomBoxPress() = 0;
    virtual void showRewards(Point arrow);

    THRandomBox* box() const { return order_.box; }
    Ref<Sprite> boxPicture() const;
    void addBoxBadge(Spot at, Point anchor);
    // Adds nothing when the player owns the town that the box needs
    void addTownLock(Spot at, Point anchor, float scale);
    void addBuyButton();
    void addRewardButton(float x);
    void refreshBuypriceNtype(const PriceLayout& layout = {});

    BoxOrder order_;
    Weak<MenuItem> buyButton_;

private:
    void showDetailRandomBox(Node* button);

    Weak<Node> price_;
};
