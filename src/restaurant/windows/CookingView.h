#pragma once

#include "ui/parts/FullScreenView.h"

class kdsAsyncUpdateScrollView;

// The restaurant: the dishes on the stove under one tab, the recipes under the other.
class CookingView : public FullScreenView {
public:
    void show();
    void initList();
    void DoSelectedTabButton(COOKING_TAB_TYPE tab);  // as if the player had tapped it
    void select_cookType(COOKING_NATIONAL_TYPE cuisine);
    void DoCloseButton() override;

    void SaveCurrentPoz();
    void resetCurrentPoz();
    void setButtonsEnabled(bool enabled);  // off while a dish goes on the stove; a new list switches them on
    void lockScreen();
    void unLockScreen();

private:
    void initBG();
    void chooseTab(COOKING_TAB_TYPE tab);
    void DoSelectTab(COOKING_TAB_TYPE tab);
    void addVillagerCounter();
    Ref<Array> entries() const;
    float startOf(const Array* entries) const;
    void showNationalCookView();
    void showObjectSortView();

    COOKING_TAB_TYPE tab_ = 0;
    Weak<TabBar> tabs_;
    Weak<MenuItem> cuisineButton_, sortButton_;
    Weak<kdsAsyncUpdateScrollView> list_;
    Weak<Node> lock_;
};
