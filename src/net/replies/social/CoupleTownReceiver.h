/*
 * Keeps what a couple request was about until its reply comes, and listens for the buttons of an
 * alert as well, so one object can see a question and its answer through. The setters supply the
 * details before the reply is handled.
 */
#pragma once

#include "net/replies/ActReceiver.h"
#include "ui/dialogs/ITHAlertView.h"

// Couples: proposals, answers, notices and the list of proposals.
class CoupleTownReceiver : public ActReceiver, public ITHAlertView {
public:
    // The fixed underlying type lets these names pass straight to setCancelType. The field starts
    // at 0, which matches none of them.
    enum CancelType : COUPLE_TOWN_REQUEST_TYPE {
        EndCouple = 2,
        WithdrawProposal = 3,
        DenyProposal = 4,
        NextPage = 5
    };

    using ActReceiver::ActReceiver;
    void setCancelType(COUPLE_TOWN_REQUEST_TYPE cancelType) { cancelType_ = cancelType; }
    void setFNick(const std::string& friendName) { friendName_ = friendName; }
    void setPage(int page) { page_ = page; }
    void setOpenView(bool openView) { openView_ = openView; }
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    void applySuccess() override;
    void applyCancelled();
    void applyNextPage();
    void showProposals();
    bool handleFailure() override;

    COUPLE_TOWN_REQUEST_TYPE cancelType_ = 0;
    std::string friendName_;
    int page_ = 1;
    bool openView_ = false;
};
