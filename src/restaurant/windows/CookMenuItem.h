#pragma once

#include "restaurant/windows/DishCard.h"

class ReceiptItem;

// A recipe on the menu: whom it needs once it is known, and how to learn it before.
class CookMenuItem : public DishCard {
public:
    CookMenuItem();
    ~CookMenuItem() override;
    using DishCard::setIteminfo;
    bool setIteminfo(MapObj* recipe) override;
    void initBG() override;
    bool foldDetail() override;

    void CookingAniStart();  // the pots shake, then the request goes out

private:
    void initReadyCook();
    void initLockCookSeed();
    void initLockCookGoldSeed();
    CookingItem* runningCook() const;

    void tapped() override;
    bool togglePanel(Node* button, Ref<Node> panel,
                     Spot at);  // false: the button's panel was open, and closes
    void openGradient(Node* button);
    void openCondition(Node* button);
    void requestopenReceipeBySeed();
    void openBySeed();
    void openByGold(bool ready);
    void requestOpenMenu(Currency currency);
    void CookFadeout();

    Ref<ReceiptItem> recipe_;
    Weak<MenuItem> detailButton_, panelButton_;
    Weak<Node> panel_;
};
