#pragma once

#include "ui/lists/kdsUpdateScrollView.h"

class THQuest;

// The list of quests at the left edge of the town, with events on top. Arrows show that there are more quests
// above or below.
class QuestMenuView : public kdsUpdateScrollView {
public:
    // The new list takes over the state of the list `before`: whether it is shown, its scroll position, and
    // whether it takes touches. It scrolls to a quest that has just been finished or is new.
    QuestMenuView(std::vector<Ref<THQuest>> quests, const QuestMenuView* before);
    void showMenu();
    void hideMenu();
    void enable();
    void disable();

private:
    void slideTo(float x);

    bool hidden_ = false;
};
