#pragma once

#include "ui/screens/UnbuiltWindow.h"

class THQuest;

class QuestRewardView : public UnbuiltWindow {
public:
    QuestRewardView() : UnbuiltWindow("Quest reward", &UIManager::closeQuestRewardView) { NOT_BUILT(); }
    void initWithQuest(THQuest* /*quest*/) { NOT_BUILT(); }
    void show(Point) { showOnUILayer(100); }
};
