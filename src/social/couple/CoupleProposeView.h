#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"
#include "ui/dialogs/ITHAlertView.h"

class THAlertView;

// Shows the player's couple, or the player's own proposal while it waits for an answer, or the form to
// propose to the owner of the town on screen. The window chooses between them when it opens.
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
    Ref<Dictionary> other_;  // the partner, or the player who got the proposal
    Weak<Node> panel_, timeBox_, countdown_;
    Weak<MenuItem> action_;
    Weak<THAlertView> alert_;
};
