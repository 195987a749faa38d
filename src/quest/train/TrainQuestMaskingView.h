#pragma once

#include "data/records/TrainInfo.h"
#include "engine/scene/Layer.h"

class TrainQuestItem;

// The platforms of the station, one below the other and clipped to the window's frame.
class TrainQuestMaskingView : public Layer {
public:
    explicit TrainQuestMaskingView(const Rect& frame) : frame_(frame) {}
    bool init() override;

    // --- Forwarded to the platform `slot`; the first wagon is 1
    void trainWagonChange(int slot, int wagon);
    void trainWagonFulltoEmptyChange(int slot, int wagon, int wagonCount);
    void trainStateRewardToChange(int slot);
    void newTrainPlatformIn(int slot);
    void closeUnionPlatform();
    void showLoadedWagons();

    void visit() override;
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch*) override;

private:
    TrainQuestItem* slotAt(int slot) const;

    Rect frame_;
};
