#pragma once

#include "ui/kit/ModalView.h"

class CookingItem;
class CookMenuItem;
class MapObj;
class ReceiptItem;

// One recipe: what it needs and pays, with the button that cooks it; or, while it cooks, the time left. Its
// progress slides out at the left, ingredients that can be bought at the right.
class DoCookView : public ModalView {
public:
    DoCookView(MapObj* recipe, Node* cell, CookingItem* running);
    ~DoCookView() override;
    bool init() override { return true; }
    void show();
    void refresh();  // after an ingredient was bought

private:
    struct Ingredient {
        int id, needed, held;
        Ref<MapObj> sold = {};  // null unless the cook sells it
        bool isShort() const { return held < needed; }
    };
    std::vector<Ingredient> ingredients() const;
    bool initStuff();     // false: there isn't enough of an ingredient
    bool addVillagers();  // false: too few are free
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
