/*
 * Builds the texts for invites, messages and posts, hands them to the platform manager and takes
 * in the results. A request that needs its context later leaves it in a member, invited_ or
 * farmStayMessage_, and the result call takes it out again with std::exchange, so that one answer
 * is used once. Messages to a friend go through sendToFriend, which drops them when there is no
 * platform user. The farm stay message has the longest way: a question to the player, the answer,
 * the sending, and a confirmation that names the friend.
 */
#include "data/DataManager.h"
#include "game/GameManager.h"
#include "game/PlatformManager.h"
#include "game/PlatformUInfo.h"
#include "house/MarketAlarmView.h"
#include "house/MarketItemdata.h"
#include "social/SocialFriendsInviteItem.h"
#include "ui/THAlertView.h"
#include "ui/UIManager.h"

// Messages, invites and posts that go through the publisher's service.

namespace {

DataManager* store() { return DataManager::shareInstance(); }
UIManager* screens() { return UIManager::shareInstance(); }

constexpr int kAskFarmStayMessage = 10232, kPosted = 19810227;

// How the market's message names what is offered.
std::string marketMessage(const std::string& sender)
{
    // Registered is 0 and FarmStay 1. The item is used without a check, so a caller must first
    // make sure that there is item data, as inviteMarketKakaoFriend does.
    enum { Registered, FarmStay };
    auto* item = screens()->getMarketAlarmItemData();
    std::string name = store()->getLocaleItemName(item->getObjSeq());
    int kind = screens()->getMarketAlarmType();
    if (kind == FarmStay) return format(store()->getKakaoFarmstayInvited(), sender, name);
    if (kind != Registered) return "NO STRING INVITE MSG";
    int language = store()->getLanguage();
    // The arguments are handed over by position: languages 2 and 5 get sender, name, quantity, the
    // others sender, quantity, name. The translated text must have its placeholders in the same
    // order.
    bool nameFirst = language == 2 || language == 5;
    if (nameFirst) return format(store()->getKakaoMsgRegister(), sender, name, item->getQty());
    return format(store()->getKakaoMsgRegister(), sender, item->getQty(), name);
}

}  // namespace

// Empty without a user of the platform: then nothing can be sent.
std::string GameManager::senderName() const
{
    auto* user = platformManager_->getUserInfo();
    if (!user) return {};
    return user->getNickname().empty() ? store()->getMyUserName() : user->getNickname();
}

void GameManager::inviteKakaoFriend(const std::string& id, const std::string&, SocialFriendsInviteItem* cell)
{
    if (!platformManager_->getUserInfo()) return;
    // Kept before the invite goes out, so that the result finds the cell to mark. A second invite
    // before that result takes its place.
    invited_ = cell;
    std::string sender = senderName();
    platformManager_->sendInvite(format(store()->getKakaoMsgInvite(), sender), sender, id);
}

void GameManager::inviteKakaoFriendResult(bool ok)
{
    // The member is emptied on failure too, so a later result cannot mark a cell from an earlier
    // invite; the local Ref holds the cell while it is marked.
    Ref<SocialFriendsInviteItem> cell = std::exchange(invited_, nullptr);
    if (ok && cell) cell->setInviteOk();
}

void GameManager::awakeSleepKakaoFriend(const std::string& id, const std::string&)
{
    sendToFriend(id, format(store()->getKakaoMsgAwake(), senderName()));
}

void GameManager::noticeBuyMarketKakao(const std::string& id, const std::string&)
{
    sendToFriend(id, format(store()->getKakaoMsgSell(), senderName()));
}

void GameManager::inviteMarketKakaoFriend(const std::string& id)
{
    if (screens()->getMarketAlarmItemData()) sendToFriend(id, marketMessage(senderName()));
}

void GameManager::sendToFriend(const std::string& id, const std::string& text)
{
    if (platformManager_->getUserInfo()) platformManager_->sendMessage(text, senderName(), id);
}

void GameManager::sendFarmStayKakaoMsg(const std::string& userId, const std::string& name,
                                       const std::string& farm)
{
    if (userId.empty() || name.empty() || farm.empty() || !store()->isKakaoFriend(userId)) return;
    std::string known = store()->getKakaoFriendName(userId);
    // The name in the messenger's friend list wins over the one passed in. It is not part of the
    // text sent, but is shown by sendMessageResult.
    farmStayMessage_ = {userId, known.empty() ? name : known, farm};
    THAlertView::ask(store()->getLocaleString("0264"), this, kAskFarmStayMessage);
}

void GameManager::answerFarmStayMessage(bool send)
{
    // Taking the id out first makes a second answer end at the next check. After a refusal name
    // and farm stay behind until the next question overwrites them.
    std::string userId = std::exchange(farmStayMessage_.userId, "");
    if (!send || userId.empty()) return;
    std::string farm = std::exchange(farmStayMessage_.farm, "");
    // Set before the sending, so that a result arriving during the call is already known as one
    // for a farm stay.
    farmStayMessage_.sent = true;
    sendToFriend(userId, format(store()->getKakaoFarmstayRequest(), senderName(), farm));
}

void GameManager::sendMessageResult(bool ok)
{
    constexpr KAKAOMSG_TYPE kFarmStay = 4;
    // The flag tells a farm stay result from that of any other message. Flag and name are used up
    // even on failure; on success both this view and the general handling below follow.
    if (std::exchange(farmStayMessage_.sent, false)) {
        std::string name = std::exchange(farmStayMessage_.name, "");
        if (ok) screens()->showKakaoMessageView(name, kFarmStay);
    }
    if (ok) screens()->sendMessageResult();
}

void GameManager::requestFriendResult(Array* kakaoFriends, Array* allFriends, Array* appFriends)
{
    // A null list leaves the stored one as it is, and allFriends counts only together with
    // kakaoFriends. The view opens in any case.
    if (kakaoFriends) store()->setKakaoList(kakaoFriends, allFriends);
    if (appFriends) store()->setUseKakaoFriendList(appFriends);
    screens()->openFriendInviteViewAfterGetAllFriendKakaoIDs();
}

void GameManager::postWithImage(const std::string& picture, const std::string& text)
{
    platformManager_->postWithImage(picture, text);
}

void GameManager::postWithoutImage(const std::string& a, const std::string& b, const std::string& c,
                                   const std::string& d)
{
    platformManager_->postWithoutImage(a, b, c, d);
}

void GameManager::postResult(int result)
{
    // Result 1 shows text 0296, 2 shows 0297, and 3 opens the sale if its data is there. Any other
    // value just closes the panel.
    enum { Posted = 1, Refused, OpenSale };
    screens()->closeSocialPostPanel();
    if (result == Posted || result == Refused)
        THAlertView::notify(store()->getLocaleString(result == Posted ? "0296" : "0297"), this, kPosted);
    else if (result == OpenSale && store()->getLvUpSaleData())
        screens()->initLvUpSaleEventView();
}
