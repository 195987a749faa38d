#pragma once

#include "ui/screens/UnbuiltWindow.h"

class TrainArticle;
class TrainQuestMaskingView;

class TrainQuestView : public UnbuiltWindow {
public:
    TrainQuestView() : UnbuiltWindow("Trains", &UIManager::closeTrainQuestView) { NOT_BUILT(); }
    void showTrainQuestInfoPanel(int /*platform*/, int /*wagon*/, TrainArticle* /*article*/) { NOT_BUILT(); }
    void closeTrainQuestInfoPanel() { NOT_BUILT(); }
    TrainQuestMaskingView* getTrainQuestMaskingView() const
    {
        NOT_BUILT();
        return {};
    }
    void showCashGoldInfo(bool /*show*/) { NOT_BUILT(); }
};
