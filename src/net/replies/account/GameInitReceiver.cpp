/*
 * Turns the login reply into the state from which the first town is built. After a successful
 * parse, applyPlayer stores settings, server time, user, friends and town in this order, and only
 * then is the town shown or a new account checked. It stops at the first required part that is
 * missing, and the login then ends with an error. A refused login goes to reportLoginError, which
 * picks the error code and the text.
 */
#include "net/replies/account/GameInitReceiver.h"

#include "data/codes/AuthTypes.h"
#include "data/codes/texts/Start.h"
#include "data/store/DataManager.h"
#include "game/bridge/NativeBridge.h"
#include "game/flow/GameManager.h"
#include "game/platform/InAppPurchaseManager.h"
#include "net/replies/Reply.h"
#include "quest/model/QuestManager.h"
#include "restaurant/model/CookManager.h"
#include "ui/screens/UIManager.h"

namespace {

// The message for a limited account. Some texts contain a date or a reason, which the reply supplies in
// `arguments`.
std::string limitMessage(const std::string& key, const Array* arguments)
{
    // Only these texts have one gap to fill. Other texts are returned unformatted even when the
    // reply sends arguments.
    constexpr const char* kWithOneArgument[] = {StartText::kSuspendedUntil, StartText::kSuspendedBecause};
    std::string text = dataManager()->getDefineString(key);
    std::string first = arguments ? arguments->textAt(0) : std::string();
    if (first.empty()) return text;
    // This text needs both ends of the period. With one argument the result is empty, and
    // reportLoginError then shows the general message.
    if (key == StartText::kSuspendedFromTo)
        return arguments->count() < 2 ? "" : formatText(text, first, arguments->textAt(1));
    return std::ranges::count(kWithOneArgument, key) ? formatText(text, first) : text;
}

}  // namespace

void GameInitReceiver::setResult(const Dictionary* reply)
{
    if (!parseResult(reply)) {
        questManager()->reset();
        return reportLoginError();
    }
    // The settings are stored before the required keys are checked, so they stay even when this
    // fails.
    if (!applyPlayer()) return setRequestError(ErrorCode::kLogin, reply::unexplained(), true);

    auto* store = dataManager();
    auto* game = gameManager();
    tovakCallbackJNISS("set_platform_id", store->getUserID());
    // The old quests go before the town appears, but after the player's data has been stored.
    questManager()->reset();
    if (firstLogin_)
        game->checkNewAccount();
    else
        game->showMyTown();
    // Passed on without a test for the key, unlike in reply::storeLevelUpSale, which keeps the old
    // offer when "popup" is missing.
    store->setLvUpSaleData(data()->dictionary("userInfo")->dictionary("popup"));
    BaseReceiver::setResult(reply);
}

// The order matters: nothing about friends or the town is stored until the server time is there
// and setUserInfo has accepted the user.
bool GameInitReceiver::applyPlayer()
{
    auto* store = dataManager();
    auto* game = gameManager();
    // Only a device login takes its token from the reply. For other types the stored token stays.
    if (store->getAuthType() == AuthType::kDevice && data()->get<String>("token"))
        store->setAccessToken(data()->text("token"));
    store->removeAllCacheFile();
    game->setPonaVersion();
    applySettings();

    if (!data()->get<String>("serverTime")) return false;
    store->setServerTime(data()->text("serverTime"));
    store->setNewAccount(data()->boolean("newAccount"));
    store->setIsReEntrance(data()->boolean("reEntrance"));
    if (auto* support = data()->dictionary("ponaPlatFormView")) store->setHelpUrl(support);
    game->setPonaNoticeInfo();

    auto* userInfo = data()->dictionary("userInfo");
    if (!store->setUserInfo(userInfo)) return false;
    applyFriends(userInfo);
    applyTown();
    return true;
}

void GameInitReceiver::applySettings()
{
    auto* store = dataManager();
    reply::storeOptions(data());
    if (auto* hosts = data()->dictionary("hosts")) store->setKDHost(hosts);
    applyMessages();

    // Limits that share one rule: a key in the reply overwrites the value, a missing key keeps it.
    // A new limit needs only a row here.
    constexpr std::pair<const char*, void (DataManager::*)(int)> kLimits[] = {
        {"maxfrCnt", &DataManager::setMaxFrnCount},
        {"loopFarmStayCnt", &DataManager::setFarmStayBonusLoop},
        {"maxGetHeartCnt", &DataManager::setMaxHeartCount},
        {"resetTimeofVillAct", &DataManager::setVillActResetTime},
    };
    for (auto& [key, set] : kLimits) {
        if (data()->get<String>(key)) (store->*set)(data()->integer(key));
    }
}

void GameInitReceiver::applyMessages()
{
    // Message templates by key, handled like the limits: a reply may replace some and leave the
    // others.
    constexpr std::pair<const char*, void (DataManager::*)(const std::string&)> kTemplates[] = {
        {"kakaoInvite", &DataManager::setKakaoMsgInvite},
        {"kakaoAwake", &DataManager::setKakaoMsgAwake},
        {"kakaoFarmstayRequest", &DataManager::setKakaoFarmstayRequest},
        {"kakaoMarketRegister", &DataManager::setKakaoMsgRegister},
        {"kakaoMarketSell", &DataManager::setKakaoMsgSell},
        {"kakaoFarmstayInvited", &DataManager::setKakaoFarmstayInvited},
    };
    auto* templates = data()->dictionary("kakaoMsgs");
    if (!templates) return;
    for (auto& [key, set] : kTemplates) {
        if (templates->get<String>(key)) (dataManager()->*set)(templates->text(key));
    }
}

void GameInitReceiver::applyFriends(const Dictionary* userInfo)
{
    auto* store = dataManager();
    if (data()->get<String>("marketLastSearchTime")) {
        store->setMarketLastSearchTime(reply::wholeNumber(data(), "marketLastSearchTime"));
    }
    if (auto* couple = data()->dictionary("coupleInfo")) store->setCoupleData(couple);
    if (auto* friends = data()->array("friendsInfo")) {
        int count = userInfo->integer("friendsCnt");
        // The count comes from "userInfo" here, and 0 falls back to the length of the list: 0 with
        // 8 entries gives 8.
        store->setFriendList(friends, count ? count : friends->count(), true);
    }
    // Followers are set without these checks, so both the list and a count of 0 are passed on as
    // they come.
    store->setFollowerList(data()->array("follower"), userInfo->integer("followerCnt"), false);
}

// Fills the store with the town's contents through the same helpers that other replies use, so the
// rules for missing keys are the same.
void GameInitReceiver::applyTown()
{
    auto* store = dataManager();
    store->setReviveInfo(data()->array("friendsActionInfo"), true);
    store->setVillagerData(data()->array("villagerInfo"), false);
    if (auto* cooking = data()->dictionary("userCookInfo")) cookManager()->setCookInfo(cooking);
    store->setVilClothCntData(data()->array("villagerWardrobe"));
    store->setVilClothBuffData(data()->array("villagerBuff"));
    reply::storeVillagerActions(data());
    reply::storeFarmStays(data(), "farmstays");

    // Stricter than reply::storeNewMessages, which also takes a count of 0: with "newMsg" set and
    // a count of 0 the badge is updated, but the message center isn't requested.
    if (data()->boolean("newMsg") && data()->integer("newMsgCount") > 0) {
        uiManager()->setIsShowMsgCenter(true);
    }
    reply::storeNews(data());
    reply::storeTrains(data());
    // Only the exact text "Y" starts the check for unfinished purchases.
    if (data()->text("notfinished") == "Y") {
        store->setCheckInventory(true);
        purchaseManager()->remainInventory();
    }
}

// Chooses the error code from the refusal: blocked and limited accounts have their own, and any
// other failure counts as a login error. Only a limited account can have arguments for its text.
void GameInitReceiver::reportLoginError()
{
    bool blocked = errorCode() == Refusal::kAccountBlocked, limited = errorCode() == Refusal::kAccountLimited;
    const char* error = blocked ? ErrorCode::kBlocked : limited ? ErrorCode::kLimited : ErrorCode::kLogin;
    // Without an answer of the server there is no key, but already a text.
    const bool isAnswered = data() && errorCode() != ErrorCode::kNoReply;
    std::string key = isAnswered ? data()->text("message") : std::string();
    std::string text =
        limited ? limitMessage(key, data()->array("addparam")) : dataManager()->getDefineString(key);
    // A key without a text, or a text that limitMessage couldn't complete, gives the general
    // message, so the player never sees an empty one.
    setRequestError(error, text.empty() ? reply::unexplained() : text, true);
}
