#pragma once

#include "ui/parts/FullScreenView.h"

class kdsAsyncUpdateScrollView;

// The restaurant's window, with the cooking dishes under one tab and the recipes under the other.
class CookingView : public FullScreenView {
public:
    void show();
    void initList();
    void DoSelectedTabButton(COOKING_TAB_TYPE tab);  // does what a tap on the tab does
    void select_cookType(COOKING_NATIONAL_TYPE cuisine);
    void DoCloseButton() override;

    void SaveCurrentPoz();
    void resetCurrentPoz();
    // Disabled while a new dish is requested; a new list enables the buttons again.
    void setButtonsEnabled(bool enabled);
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
