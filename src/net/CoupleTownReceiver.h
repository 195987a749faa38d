/*
 * Keeps what the sender knows about a couple request, such as the friend's name and the page,
 * until the reply arrives. The setters just store their values, so they belong before the sending.
 */
#pragma once

#include "net/BaseReceiver.h"

// Couples: proposals, answers, notices and the list of proposals.
class CoupleTownReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setCancelType(COUPLE_TOWN_REQUEST_TYPE cancelType) { cancelType_ = cancelType; }
    void setFNick(const std::string& friendName) { friendName_ = friendName; }
    void setPage(int page) { page_ = page; }
    void setOpenView(bool openView) { openView_ = openView; }
    void setResult(const Dictionary* reply) override;

private:
    COUPLE_TOWN_REQUEST_TYPE cancelType_ = 0;
    std::string friendName_;
    int page_ = 0;
    bool openView_ = false;
};
