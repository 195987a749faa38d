#pragma once

#include "data/records/TrainArticle.h"
#include "data/records/TrainReward.h"
#include "engine/scene/Node.h"
#include "ui/dialogs/ITHAlertView.h"

// The button on a wagon. It shows the goods that the wagon needs, or the reward that it has brought. Its
// content lies below the node's position.
class TrainArticleRewardItem : public Node, public ITHAlertView {
    FIELD(bool, IsBtnTouchEnable, false);  // true only while the train stands still
    FIELD(int, SlotIdx, -1);
    FIELD(int64_t, TrainId, -1);

public:
    explicit TrainArticleRewardItem(TrainArticle* article);
    explicit TrainArticleRewardItem(TrainReward* reward);
    void showCheckMark();
    void doItem();
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    void addLoad(Ref<Sprite> picture, Point at, int count);
    void collect();

    Ref<TrainArticle> article_;
    Ref<TrainReward> reward_;
    Weak<Menu> menu_;
};
