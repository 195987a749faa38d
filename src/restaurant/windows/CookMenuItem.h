#pragma once

#include "restaurant/windows/DishCard.h"
#include "ui/kit/DoubleClick.h"

class ReceiptItem;

// The card of a recipe. It shows the villagers that a known recipe needs, or how to learn an unknown one.
class CookMenuItem : public DishCard {
public:
    CookMenuItem();
    ~CookMenuItem() override;
    using DishCard::setIteminfo;
    bool setIteminfo(MapObj* recipe) override;
    void initBG() override;
    bool foldDetail() override;
    void onExit() override;

    void CookingAniStart();  // shows the shaking pots, then sends the request

private:
    void initReadyCook();
    void initLockCookSeed();
    void initLockCookGoldSeed();
    CookingItem* runningCook() const;

    void tapped() override;
    // Opens the button's panel and returns true, or closes the open one and returns false. The second click
    // of a double click closes nothing.
    bool togglePanel(Node* button, Ref<Node> panel, Spot at);
    void openGradient(Node* button);
    void openCondition(Node* button);
    void requestopenReceipeBySeed();
    void openBySeed();
    void openByGold(bool ready);
    void requestOpenMenu(Currency currency);
    void CookFadeout();
    bool orderDish();  // false when too few villagers are free

    Ref<ReceiptItem> recipe_;
    Weak<MenuItem> detailButton_, panelButton_;
    Weak<Node> panel_, dish_;
    DoubleClick doubleClick_;
};
