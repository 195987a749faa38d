#pragma once

#include "net/replies/ActReceiver.h"

// The terms to agree to.
class PolicyReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};

// The key of a guest account.
class GuestIdReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};

// The result of checking whether another login already has a game.
class AuthUsersReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setCheckedId(const std::string& checkedId) { checkedId_ = checkedId; }
    void setResult(const Dictionary* reply) override;

private:
    std::string checkedId_;
};

// The server has stored the switch for notifications.
class GCMRegisterReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};

// The server has stored the new language.
class LanguageReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;

private:
    void applySuccess() override;
};

// Whether coupons can be entered.
class ShowCouponReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};

// The reward for a store review.
class ReviewRewardReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};

// The player logged out.
class LogoutReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};

// The account was deleted.
class SignOutReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
