#pragma once

#include "quest/model/THQuest.h"
#include "ui/kit/ModalView.h"

// A finished quest's thanks and rewards. Its one button claims them.
class QuestRewardView : public ModalView {
public:
    bool initWithQuest(THQuest* quest);
    void show(Point at);
    void DoConfirm();
    void setOpacity(int opacity) override;  // of the panel and what lies on it

private:
    void DoInitial();
    void addReward(const THReward& reward, float x);

    Ref<THQuest> quest_;
    Weak<Sprite> rays_;
    bool claimed_ = false;
};
