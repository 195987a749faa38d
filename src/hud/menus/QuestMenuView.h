#pragma once

#include "ui/lists/kdsUpdateScrollView.h"

class THQuest;

// The quests at the left edge of the town, the first one on top.
class QuestMenuView : public kdsUpdateScrollView {
public:
    // It goes on where the list that it replaces was: shown or hidden, scrolled, taking touches or not.
    QuestMenuView(const std::vector<Ref<THQuest>>& quests, const QuestMenuView* before);
    void showMenu();
    void hideMenu();
    void enable();
    void disable();

private:
    void slideTo(float x);

    bool hidden_ = false;
};
