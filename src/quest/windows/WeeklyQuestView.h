#pragma once

#include "ui/screens/UnbuiltWindow.h"

class WeeklyQuestView : public UnbuiltWindow {
public:
    WeeklyQuestView() : UnbuiltWindow("Weekly missions", &UIManager::closeWeeklyQuestView) { NOT_BUILT(); }
    void refreshListData() { NOT_BUILT(); }
};
