#pragma once

#include <optional>

#include "data/Prelude.h"
#include "ui/dialogs/ITHAlertView.h"

// The rules for leaving a farm stay at a friend's factory, and the owner's answers to one.
class FarmStayManager : public Object, public ITHAlertView {
public:
    static FarmStayManager* shareInstance() { return single<FarmStayManager>(); }

    bool canFriendFarmStay(const std::string& friendId) const;  // the town on screen has a place left
    bool canAskToStay(const std::string& friendId) const;       // and the player has a stay or a coupon
    // With the day's stays used up it asks before it spends a coupon. `pin` is scrambled already.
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
