#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class TrainArticle;
class TrainQuestInfoPanel;
class TrainQuestMaskingView;

// The window of the station, with three platforms behind a frame and the panel that opens beside a wagon.
class TrainQuestView : public Layer {
public:
    bool init() override;
    void onExit() override;
    void doClose();

    void showTrainQuestInfoPanel(int slot, int wagon, TrainArticle* article);
    void closeTrainQuestInfoPanel();
    void showCashGoldInfo(bool paidCash);
    TrainQuestMaskingView* getTrainQuestMaskingView() const { return platforms_; }

private:
    void addBubble();

    Weak<Node> frame_;
    Weak<TrainQuestMaskingView> platforms_;
    Weak<TrainQuestInfoPanel> infoPanel_;
};
