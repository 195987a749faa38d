#pragma once

#include "engine/scene/Node.h"
#include "quest/train/TrainArticle.h"
#include "ui/dialogs/ITHAlertView.h"

// Opens beside a wagon: how much the player has of what it wants, and the ways to load it. Only the first
// button that is pressed counts.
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
    void showCashGoldInfo(bool paidCash);  // what the load has earned or cost; then the slot goes on

private:
    bool spendButtons() { return !std::exchange(spent_, true); }
    void load(bool withCash);
    int64_t goldEarned() const;
    void finish();

    int slot_, wagon_;
    Ref<TrainArticle> article_;
    bool spent_ = false, sent_ = false;
};
