#pragma once

#include "data/records/MapObj.h"
#include "ui/kit/ModalView.h"

class CookingItem;
class CookMenuItem;
class MapObj;
class ReceiptItem;

// The dialog of one recipe. It shows what the recipe needs and pays, with the button that cooks it, or the
// time left while it cooks. The recipe's progress slides out at the left, ingredients that can be bought at
// the right.
class DoCookView : public ModalView {
public:
    DoCookView(MapObj* recipe, Node* cell, CookingItem* running);
    ~DoCookView() override;
    bool init() override { return true; }
    void show();
    void refresh();  // called after an ingredient was bought

private:
    struct Ingredient {
        int id, needed, held;
        Ref<MapObj> sold = {};  // null when the cook doesn't sell the ingredient
        bool isShort() const { return held < needed; }
    };
    std::vector<Ingredient> ingredients() const;
    bool initStuff();     // returns false when the player has too little of an ingredient
    bool addVillagers();  // returns false when too few villagers are free
    void addCookButton(bool canCook);
    void addFinishButton();
    void CookTime();
    Node* slideOutAt(const char* picture, Side side);
    void ExtensionLeft();
    void ExtensionRigtht(const std::vector<Ref<MapObj>>& goods);
    std::vector<Ref<MapObj>> goodsToBuy() const;

    void buy(MapObj* goods, int row);
    void DoCook();
    void openMarketView();
    void DoCloseButton();

    Ref<ReceiptItem> recipe_;
    Weak<CookMenuItem> cell_;
    Ref<CookingItem> cook_;
    Weak<Label> remaining_;
};
