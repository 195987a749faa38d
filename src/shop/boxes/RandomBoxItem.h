#pragma once

#include "shop/boxes/BoxOrder.h"
#include "ui/parts/Card.h"

// Base of the cards of boxes and packages: a buy button with the price, and one that lists the contents.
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
    void addTownLock(Spot at, Point anchor, float scale);  // nothing when the player has the box's town
    void addBuyButton();
    void addRewardButton(float x);
    void refreshBuypriceNtype(const PriceLayout& layout = {});

    BoxOrder order_;
    Weak<MenuItem> buyButton_;

private:
    void showDetailRandomBox(Node* button);

    Weak<Node> price_;
};
