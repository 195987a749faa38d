/*
 * Builds the texts for friends from localized formats, hands them to platformManager_ and reacts
 * when the results come in. A result says only whether sending worked, not to whom, so the pending
 * work is kept in members: invited_ is a queue in sending order, and farmStayMessage_ holds the
 * one farm stay request that is being asked about or sent. Messages go out through sendToFriend(),
 * which drops them silently while the platform has no user info; invites make the same check
 * themselves.
 */
#include "data/codes/Languages.h"
#include "data/codes/SocialCodes.h"
#include "data/codes/texts/Players.h"
#include "data/records/shop/MarketItemdata.h"
#include "data/records/social/PlatformUInfo.h"
#include "data/store/DataManager.h"
#include "game/flow/GameAlerts.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "house/market/MarketAlarmView.h"
#include "social/invite/SocialFriendsInviteItem.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/screens/UIManager.h"

// Messages, invites and posts that go through the publisher's service.

namespace {

// The text that invites a messenger friend to a market listing or a farm stay.
std::string marketMessage(const std::string& sender)
{
    // The values 0 and 1 must match those of getMarketAlarmType(). The item is used without a
    // test, so the caller has to make sure that it is set.
    enum { Registered, FarmStay };
    auto* item = uiManager()->getMarketAlarmItemData();
    std::string name = dataManager()->getLocaleItemName(item->getObjSeq());
    int kind = uiManager()->getMarketAlarmType();
    if (kind == FarmStay) return formatText(dataManager()->getKakaoFarmstayInvited(), sender, name);
    if (kind != Registered) return "NO STRING INVITE MSG";
    int language = dataManager()->getLanguage();
    // The arguments must follow the word order of the format. For three eggs, Japanese and Korean
    // get sender, "egg", 3, and other languages get sender, 3, "egg".
    bool nameFirst = language == Language::kJapanese || language == Language::kKorean;
    if (nameFirst) return formatText(dataManager()->getKakaoMsgRegister(), sender, name, item->getQty());
    return formatText(dataManager()->getKakaoMsgRegister(), sender, item->getQty(), name);
}

}  // namespace

void GameManager::inviteKakaoFriend(const std::string& id, const std::string&, SocialFriendsInviteItem* cell)
{
    if (!platformManager_->getUserInfo()) return;
    // Queued before sending, so that the entry exists however early the result arrives.
    invited_.push_back({id, cell});
    std::string sender = platformManager_->getSenderName();
    platformManager_->sendInvite(formatText(dataManager()->getKakaoMsgInvite(), sender), sender, id);
}

void GameManager::inviteKakaoFriendResult(bool ok)
{
    if (invited_.empty()) return;
    // Results are matched by order: after invites to A and then B, the first result belongs to A.
    // The entry is copied before it is erased, and it is erased on failure too, or the next result
    // would be credited to the wrong friend.
    auto [id, cell] = invited_.front();
    invited_.erase(invited_.begin());
    if (ok && cell) cell->setInviteOk(id);
}

void GameManager::awakeSleepKakaoFriend(const std::string& id, const std::string&)
{
    sendToFriend(id, formatText(dataManager()->getKakaoMsgAwake(), platformManager_->getSenderName()));
}

void GameManager::noticeBuyMarketKakao(const std::string& id, const std::string&)
{
    sendToFriend(id, formatText(dataManager()->getKakaoMsgSell(), platformManager_->getSenderName()));
}

void GameManager::inviteMarketKakaoFriend(const std::string& id)
{
    if (uiManager()->getMarketAlarmItemData())
        sendToFriend(id, marketMessage(platformManager_->getSenderName()));
}

void GameManager::sendToFriend(const std::string& id, const std::string& text)
{
    if (platformManager_->getUserInfo())
        platformManager_->sendMessage(text, platformManager_->getSenderName(), id);
}

void GameManager::sendFarmStayKakaoMsg(const std::string& userId, const std::string& name,
                                       const std::string& farm)
{
    if (userId.empty() || name.empty() || farm.empty() || !dataManager()->isKakaoFriend(userId)) return;
    std::string known = dataManager()->getKakaoFriendName(userId);
    // Kept until the player answers the question. The name from the messenger's list is preferred,
    // and the given one serves only when that is empty.
    farmStayMessage_ = {userId, known.empty() ? name : known, farm};
    THAlertView::ask(dataManager()->getLocaleString(Text::kSendMessage), this, GameAlert::kFarmStayMessage);
}

void GameManager::answerFarmStayMessage(bool send)
{
    std::string userId = std::exchange(farmStayMessage_.userId, "");
    if (!send || userId.empty()) return;
    std::string farm = std::exchange(farmStayMessage_.farm, "");
    // Marks the next result as belonging to this request. The name stays stored, because
    // sendMessageResult() still shows it.
    farmStayMessage_.sent = true;
    sendToFriend(userId, formatText(dataManager()->getKakaoFarmstayRequest(),
                                    platformManager_->getSenderName(), farm));
}

void GameManager::sendMessageResult(bool ok)
{
    // All messages share this result, so the mark tells a farm stay request from the others. It is
    // cleared on failure as well, or a later message would show the farm stay banner.
    if (std::exchange(farmStayMessage_.sent, false)) {
        std::string name = std::exchange(farmStayMessage_.name, "");
        if (ok) uiManager()->showKakaoMessageView(name, Banner::kMessageSent);
    }
    if (ok) uiManager()->sendMessageResult();
}

void GameManager::requestFriendResult(Array* kakaoFriends, Array* allFriends, Array* appFriends)
{
    // A null list leaves the stored one as it is, and allFriends counts only together with
    // kakaoFriends. A waiting invite window opens in any case.
    if (kakaoFriends) dataManager()->setKakaoList(kakaoFriends, allFriends);
    if (appFriends) dataManager()->setUseKakaoFriendList(appFriends);
    if (uiManager()->awaitsFriendInvite()) uiManager()->openFriendInviteViewAfterGetAllFriendKakaoIDs();
}

void GameManager::postWithImage(const std::string& picture, const std::string& text)
{
    platformManager_->postWithImage(picture, text);
}

void GameManager::postWithoutImage(const std::string& title, const std::string& text, const std::string& link,
                                   const std::string& description)
{
    platformManager_->postWithoutImage(title, text, link, description);
}

void GameManager::postResult(int result)
{
    // The platform's results start at 1, so OpenSale is 3. Any other value only closes the panel.
    // After 1 or 2 the sale waits until the alert is answered, while 3 opens it at once.
    enum { Posted = 1, Refused, OpenSale };
    uiManager()->closeSocialPostPanel();
    if (result == Posted || result == Refused)
        THAlertView::notify(
            dataManager()->getLocaleString(result == Posted ? Text::kPostSent : Text::kPostFailed), this,
            GameAlert::kPostResult);
    else if (result == OpenSale && dataManager()->getLvUpSaleData())
        uiManager()->initLvUpSaleEventView();
}
