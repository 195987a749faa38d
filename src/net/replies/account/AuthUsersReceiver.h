#pragma once

#include "net/replies/BaseReceiver.h"

// Another login was checked against the current player.
class AuthUsersReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setCheckedId(const std::string& checkedId) { checkedId_ = checkedId; }
    void setResult(const Dictionary* reply) override;

private:
    std::string checkedId_;
};
