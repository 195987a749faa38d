#pragma once

#include "ui/screens/UnbuiltWindow.h"

class THQuest;

class QuestDetailView : public UnbuiltWindow {
public:
    QuestDetailView() : UnbuiltWindow("Quest", &UIManager::closeQuestDetailView) { NOT_BUILT(); }
    void initWithQuest(THQuest* /*quest*/) { NOT_BUILT(); }
    void show(Point) {}
    void redrawArticle() { NOT_BUILT(); }
};
