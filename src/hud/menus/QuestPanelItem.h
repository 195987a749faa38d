#pragma once

#include "ui/lists/ScrollItem.h"

class OutlinedLabel;
class THQuest;

// A quest on the HUD: the character who gave it, its progress, whether it is new or done, and the time left.
class QuestPanelItem : public ScrollItem {
public:
    QuestPanelItem(int index, Ref<THQuest> quest);  // `index` counts from 1
    ~QuestPanelItem() override;
    int getBGContentSize(E_SCROLL_DIR direction) override;

private:
    void tapped() override;
    void initBG() override;
    void addGauge(int colour);
    void showEventLable();
    void showAnimation();
    void showStatusBar();
    void updateTimeLimit();
    void showLimitLable();

    Ref<THQuest> quest_;
    Node *portrait_ = nullptr, *eventLabel_ = nullptr;
    Weak<Node> status_, limitNotice_;
    Weak<OutlinedLabel> countdown_;
};
