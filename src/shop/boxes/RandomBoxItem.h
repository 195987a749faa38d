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

// A package: what it holds is certain, so it is handed over without an opening.
class MultiShopItem : public RandomBoxItem {
protected:
    void DoInitial() override;
    void buyRandomBoxPress() override;

private:
    bool checkStorage() const;
    void buyRandomBox();

    bool awaitsReply_ = false;
};

// A random box. Beside its buy button stands what belongs to its kind of sale: the discount or the time until
// the next one, a button to buy several, or how many of a limited number are sold.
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
