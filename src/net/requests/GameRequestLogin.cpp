/*
 * Sends the requests that begin and end a session, load towns and change the account. Those that
 * can run before a login take the server's url from the caller, and the others go to the player's
 * game host, except signing out, which uses getGameSVR(). Four functions send the same
 * "getRecentData" act and differ in the town they name, the receiver and its mode. Receivers get
 * their settings before send(), because sending hands them over to the transport.
 */
#include "data/codes/ActionCodes.h"
#include "data/codes/AuthTypes.h"
#include "data/store/DataManager.h"
#include "data/store/ServerConfig.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "net/replies/ActReceiver.h"
#include "net/replies/account/AccountReceivers.h"
#include "net/replies/account/GameInitReceiver.h"
#include "net/replies/town/FriendTownReceiver.h"
#include "net/replies/town/MultiTownReceiver.h"
#include "net/replies/town/TownRecentDataReceiver.h"
#include "net/requests/Act.h"
#include "net/requests/GameRequest.h"
#include "net/transport/RequestManager.h"
#include "quest/model/QuestManager.h"

namespace {
constexpr int kPolicyIdUnit = 1000;
// The phone's language numbers, which differ from the game's.
constexpr int kChineseDevice = 1, kKoreanDevice = 7;

void signOut(const std::string& userId, const std::string& kakaoID)
{
    Act act("setwithdrawal", Act::Asks);
    act.set("uid", userId).set("kakaoID", kakaoID).ids();
    act.send(act.handler<SignOutReceiver>(false), ServerConfig::getGameSVR());
    // Comes after send(). In the other order the sign-out itself would be left pending after the
    // reset.
    gameManager()->getRequestManager()->resetAllRequest();
}
}  // namespace

QuestManager* GameRequest::getQuestManager() const { return questManager(); }

std::string GameRequest::getRequestId() const { return gameManager()->getRequestManager()->newRequestId(); }

std::string GameRequest::getCurrentLanguage() const
{
    auto* application = Application::shared();
    // Without an application object the number is 0, which matches neither constant and gives
    // "en".
    int language = application ? application->deviceLanguage() : 0;
    return language == kKoreanDevice ? "ko" : language == kChineseDevice ? "zh" : "en";
}

void GameRequest::loginToGameSVR(const std::string& url, const std::string& device, const std::string& appid,
                                 const std::string& macaddr, const std::string& osver,
                                 const std::string& kakaoID, const std::string& token,
                                 const std::string& gcVer, const std::string& telecom,
                                 const std::string& country, const std::string& devKey,
                                 const std::string& network)
{
    auto* store = dataManager();
    // Stored first, because freshToken() below reads the token from the store for providers whose
    // token is not renewed.
    store->setAccessToken(token);
    int provider = store->getAuthType();
    Act act("setLogin", Act::AsksInBackground);
    // "idpid" is sent for other providers too, as an empty text.
    act.set("kakaoID", kakaoID).set("idpid", provider == AuthType::kFacebook ? store->getIdpId() : "");
    // A device login sends kakaoID a second time as its access token, and the token stored above
    // stays out of the request.
    if (provider == AuthType::kDevice)
        act.set("accessToken", kakaoID);
    else
        act.freshToken();
    act.set("type", "android")
        .set("device", device)
        .set("appid", appid)
        .set("macaddr", macaddr)
        .set("osver", osver);
    act.set("gcVer", gcVer)
        .set("sdkVer", "0")
        .set("telecom", telecom)
        .set("country", country)
        .set("devKey", devKey);
    // Ends with reqID() instead of ids(), because ids() also calls token(), which would overwrite
    // the kakaoID set for a device login with the stored token.
    act.set("network", network)
        .set("language", store->getLanguageString())
        .set("loginType", provider)
        .reqID();
    auto receiver = act.questHandler<GameInitReceiver>(false);
    receiver->setFirstLogin(true);
    act.send(receiver, url);
}

void GameRequest::sendDeviceToken(const std::string&)
{
    auto* store = dataManager();
    if (store->getUserID().empty()) return;
    Act act("setToken", Act::AsksInBackground);
    // The player's alarm setting travels as "enable", so a switched-off alarm is also reported, as
    // "N".
    act.user().token().set("type", "android").flag("enable", store->getAlarmMode()).reqID();
    act.send(act.handler<GCMRegisterReceiver>(false));
}

void GameRequest::getPolicyAgreement(const std::string& url)
{
    Act act("getpolicy", Act::AsksInBackground, kPolicyIdUnit);
    // Uses the phone's language, whereas the login sends the language held in the store.
    act.reqID().set("lang", getCurrentLanguage());
    act.send(act.handler<PolicyReceiver>(false), url);
}

void GameRequest::requestGuestID(const std::string& url)
{
    Act act("getguestkey", Act::Asks);
    act.send(act.handler<GuestIdReceiver>(false), url);
}

void GameRequest::openMultiTown(int townObjectId, bool payWithCash)
{
    Act act("openMultiTown", Act::Asks);
    act.user().set("objId", townObjectId).set("ordTp", payWithCash ? "C" : "G").ids();
    act.send(act.handler<MultiTownReceiver>(false));
}

void GameRequest::showMultiTown(LOADTOWN_ACTION action)
{
    Act act("getRecentData", Act::AsksInBackground);
    // freshToken() may replace the stored token, so later requests that call token() send the new
    // one.
    act.user().town().reqID().freshToken().set("type", "android");
    auto receiver = act.handler<MultiTownReceiver>(false);
    receiver->setOpenType(action);
    act.send(receiver);
}

void GameRequest::getRecentData(bool /*showLoading*/)
{
    Act act("getRecentData", Act::AsksInBackground);
    act.user().home().reqID().freshToken().set("type", "android");
    act.send(act.questHandler<TownRecentDataReceiver>(false));
}

void GameRequest::getRecentTime()
{
    Act act("getRecentData", Act::AsksInBackground);
    act.user().home().reqID().freshToken();
    // A plain handler, unlike in getRecentData(), so the client's quest list is not replaced.
    auto receiver = act.handler<TownRecentDataReceiver>(false);
    receiver->setTimeMode(true);
    act.send(receiver);
}

// Every successful reply contains the counters. This one is asked for nothing else.
void GameRequest::getMissedCounters()
{
    Act act("getRecentData", Act::AsksInBackground);
    act.user().home().reqID().freshToken();
    // The same act as above with an EmptyReceiver, so no town data is applied by a receiver of its
    // own.
    act.send(act.handler<EmptyReceiver>(false));
}

void GameRequest::requestAuthUsersInfo(const std::string& checkedId)
{
    Act act("chkauthchange", Act::Asks);
    act.set("nowID", dataManager()->getUserID()).set("chkID", checkedId).ids();
    auto receiver = act.handler<AuthUsersReceiver>(false);
    receiver->setCheckedId(checkedId);
    act.send(receiver);
}

Ref<Array> GameRequest::getFriendTown(const std::string& friendId)
{
    Act act("visitFriend", Act::Asks);
    // "uid" is the visiting player and "fuid" the owner of the town. The receiver is given the
    // friend's id as well.
    act.user().set("fuid", friendId).token().reqID();
    auto receiver = act.handler<FriendTownReceiver>(false);
    receiver->setFUID(friendId);
    act.send(receiver);
    QuestProgress progress;
    // The visit request has already been sent, so these records are not part of it and the caller
    // has to report them. The amount is 0, unlike the 1 that QuestProgress::report() uses for a
    // single action.
    progress.add(acVisitFriend, 0, 0);
    return progress.records();
}

void GameRequest::setLogOut()
{
    Act act("setLogOut", Act::Asks);
    act.user().ids();
    act.send(act.handler<LogoutReceiver>(false));
    // As in signOut(), the reset follows the send, so that no earlier request stays pending after
    // the logout.
    gameManager()->getRequestManager()->resetAllRequest();
}

void GameRequest::requestIdpUnRegister(const std::string& kakaoID, const std::string& userId)
{
    signOut(userId, kakaoID);
}

void GameRequest::requestUnRegister(const std::string& kakaoID)
{
    // Reads the user id now and passes it on as text, so the request does not depend on the store
    // afterwards.
    signOut(dataManager()->getUserID(), kakaoID);
}

void GameRequest::requestSetLanguage(const std::string& code)
{
    Act act("setLanguage", Act::Asks);
    // The code goes out as given, without a check against the three codes that
    // getCurrentLanguage() can return.
    act.user().ids().set("language", code);
    act.send(act.handler<LanguageReceiver>(false));
}
