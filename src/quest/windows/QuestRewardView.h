#pragma once

#include "quest/model/THQuest.h"
#include "ui/kit/ModalView.h"

// The window of a completed quest, with the character's thanks and the rewards. Its only button collects the
// rewards.
class QuestRewardView : public ModalView {
public:
    bool initWithQuest(THQuest* quest);
    void show(Point at);
    void DoConfirm();
    void setOpacity(int opacity) override;  // applies to the panel and everything on it

private:
    void DoInitial();
    void addReward(const THReward& reward, float x);

    Ref<THQuest> quest_;
    Weak<Sprite> rays_;
    bool claimed_ = false;
};
