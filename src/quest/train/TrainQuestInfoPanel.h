#pragma once

#include "data/records/TrainArticle.h"
#include "engine/scene/Node.h"
#include "ui/dialogs/ITHAlertView.h"

// The panel that opens beside a wagon. It shows how many of the needed goods the player has, and the buttons
// that load the wagon. Only the first button press counts.
class TrainQuestInfoPanel : public Node, public ITHAlertView {
public:
    TrainQuestInfoPanel(int slot, int wagon, TrainArticle* article)
        : slot_(slot), wagon_(wagon), article_(article)
    {}
    bool init() override;

    void doCarry();
    void doPass();
    void doMarket();
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

    bool awaitsReply() const { return sent_; }
    // Shows the gold earned or the cash paid, then updates the platform
    void showCashGoldInfo(bool paidCash);

private:
    bool spendButtons() { return !std::exchange(spent_, true); }
    void load(bool withCash);
    int64_t goldEarned() const;
    void finish();

    int slot_, wagon_;
    Ref<TrainArticle> article_;
    bool spent_ = false, sent_ = false;
};
