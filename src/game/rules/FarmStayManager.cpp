/*
 * Checks whether the player may ask for a stay, then sends the request through the user state,
 * either directly or after the player agrees to spend a coupon. Between the question and its
 * callback the request waits in awaitingCoupon_. Answers to friends and changes of secrecy are
 * passed on without checks.
 */
#include "game/rules/FarmStayManager.h"

#include "data/codes/texts/Town.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"

bool FarmStayManager::canFriendFarmStay(const std::string& friendId) const
{
    // The couple's place counts just for the partner's town: with 0 friend places and 1 couple
    // place, the partner passes and other friends don't.
    return dataManager()->getFriendFarmStayCount() > 0 ||
           (dataManager()->isMyCoupleTown(friendId) && dataManager()->getCoupleFarmStayCnt() > 0);
}

bool FarmStayManager::canAskToStay(const std::string& friendId) const
{
    return canFriendFarmStay(friendId) &&
           (dataManager()->getFarmStayLimit() > 0 || dataManager()->getUserCoupon() > 0);
}

void FarmStayManager::requestFarmStay(const std::string& friendId, int64_t objectUid,
                                      const std::string& stayInfo, const std::string& stayText, bool secret,
                                      const std::string& pin)
{
    if (!canAskToStay(friendId)) return;
    Request request{friendId, objectUid, stayInfo, stayText, secret, pin};
    // The day's stays go first. Past this line none is left, so canAskToStay has found a coupon.
    if (dataManager()->getFarmStayLimit() > 0) return send(request, false);
    awaitingCoupon_ = request;
    THAlertView::ask(localeText(Text::kUseStayTicket), this);
}

void FarmStayManager::callbackTHAlertView(int /*tag*/, THAlertView_ButtonType button)
{
    // Emptied for any button, so a refused request can't be sent by a later callback.
    auto request = std::exchange(awaitingCoupon_, std::nullopt);
    if (request && button == AlertButton::kOk) send(*request, true);
}

void FarmStayManager::send(const Request& request, bool useCoupon)
{
    userState()->requestFarmStay(request.friendId, request.objectUid, request.stayInfo, request.stayText,
                                 useCoupon, request.secret, request.pin);
}

void FarmStayManager::requestAccept(int64_t objectUid, const std::string& objectString)
{
    userState()->acceptFarmStay(objectUid, objectString);
}

void FarmStayManager::requestReject(int64_t objectUid) { userState()->rejectFarmStay(objectUid); }

void FarmStayManager::requestSecretFarmStay(int64_t objectUid, bool secret, const std::string& pin,
                                            const std::string& mode)
{
    userState()->requestSecretFarmStay(objectUid, secret, pin, mode);
}
