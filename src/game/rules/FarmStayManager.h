#pragma once

#include <optional>

#include "data/Prelude.h"
#include "ui/dialogs/ITHAlertView.h"

// The rules for farm stays: the player asks to stay at a friend's factory, and answers friends who ask.
class FarmStayManager : public Object, public ITHAlertView {
public:
    static FarmStayManager* shareInstance() { return single<FarmStayManager>(); }

    bool canFriendFarmStay(const std::string& friendId) const;  // whether the town on screen has a free place
    // Also checks that the player has a stay or a coupon left.
    bool canAskToStay(const std::string& friendId) const;
    // When the day's stays are used up, asks the player before spending a coupon. `pin` must be scrambled
    // already.
    void requestFarmStay(const std::string& friendId, int64_t objectUid, const std::string& stayInfo,
                         const std::string& stayText, bool secret, const std::string& pin);
    void requestAccept(int64_t objectUid, const std::string& objectString);
    void requestReject(int64_t objectUid);
    void requestSecretFarmStay(int64_t objectUid, bool secret, const std::string& pin,
                               const std::string& mode);

    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    struct Request {
        std::string friendId;
        int64_t objectUid;
        std::string stayInfo, stayText;
        bool secret;
        std::string pin;
    };
    static void send(const Request& request, bool useCoupon);

    std::optional<Request> awaitingCoupon_;
};
