#pragma once

#include "data/Prelude.h"
#include "ui/dialogs/ITHAlertView.h"

class THAlertView;

// The player's couple, the own proposal that waits for its answer, or the form for proposing to the owner of
// the town on screen. Which of them is decided when it opens.
class CoupleProposeView : public Node, public ITHAlertView {
public:
    CoupleProposeView();
    ~CoupleProposeView() override;
    bool init() override;
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    struct Stage;

    void showPair(const Stage& stage, Dictionary* other);
    void showAlone();
    void showProposalForm();
    void addPrices();
    void updateTimeLimit(int64_t left);

    void doCloseButton();
    void OnPropose();
    void OnCancelPropose();
    void OnCancelCouple();
    void ask(const char* question, int tag);
    void closeAlert();

    const Stage* stage_ = nullptr;
    Ref<Dictionary> other_;  // the partner, or who was asked
    Weak<Node> panel_, timeBox_, countdown_;
    Weak<MenuItem> action_;
    Weak<THAlertView> alert_;
};
