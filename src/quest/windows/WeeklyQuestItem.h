#pragma once

#include "quest/model/THQuest.h"
#include "ui/lists/ScrollItem.h"

// The row of one weekly mission. It is locked, open, ready to be collected, or collected and stamped.
class WeeklyQuestItem : public ScrollItem {
public:
    using ScrollItem::setIteminfo;
    void setIteminfo(THQuest* mission, int step);  // the first mission is step 0
    int getBGContentSize(E_SCROLL_DIR direction) override;
    void SetItemButtonenable(bool inSight) override;

    void doLink();
    void doCashPass();
    void doComplete();

private:
    void pass();
    bool isOver() const;
    THArticle* task() const;  // null for a mission without a task
    void redrawArticle();
    void questStateChange();
    void addTaskButtons(const THArticle& task);
    void showRewardEffects();
    Node* showAsCollected();  // returns the stamp

    Ref<THQuest> mission_;
    int step_ = 0;
    Weak<Menu> buttons_;
    Weak<MenuItem> passButton_;
    bool locked_ = false;
};
