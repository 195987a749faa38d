/*
 * Lists messenger friends and lets the player send one of them word of a listing or an invitation
 * to a farm stay. After the player agrees, the row hands itself and the friend's id to the view,
 * and only then is the message started. When the messenger is done, sendMessageResult() tells the
 * server and marks the row. The friend's id waits in the listing record meanwhile, and the side of
 * the row waits in the row itself.
 */
#include "house/market/MarketAlarmView.h"

#include "data/codes/AuthTypes.h"
#include "data/codes/HouseCodes.h"
#include "data/codes/texts/Shop.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/lists/kdsAsyncScrollController.h"
#include "ui/parts/EmptyList.h"
#include "ui/screens/UIManager.h"

bool MarketAlarmView::init(MARKET_KAKAO_ALARMVIEW_TYPE about, MarketItemdata* listing)
{
    about_ = about;
    // An empty record takes the place of a null listing, so the rest of the view can use listing_
    // without a check. This must come before friendsToList(), which reads the invited ids from it.
    listing_ = listing ? Ref<MarketItemdata>(listing) : make<MarketItemdata>();
    if (!initFrame("kakaoMsg_title@2x.png", [] { uiManager()->closeMarketAlarmView(); })) return false;
    auto friends = friendsToList();
    addPlayerRows(panel(), friends, kMarketAlarmCell);
    if (friends->empty())
        addEmptyNote(panel(), "inviteKakao_lableDef@2x.png", localeText(Text::kNoContacts), fromMiddle(0, 0));
    const char* hint = about == AlarmAbout::kListing ? Text::kTellFriendsOfOffer
                       : friends->empty()            ? Text::kNoFriendToInvite
                                                     : Text::kInviteToStay;
    addLabel(panel(), localeText(hint), fromTop(28, 32), {.size = 22, .width = 834});
    return true;
}

// Works on copies of the friends' records, so that "isSend", which depends on this listing, does
// not get into the shared friend list.
Ref<Array> MarketAlarmView::friendsToList() const
{
    auto invited = all<String>(listing_->getInvite());
    auto listed = make<Array>();
    for (auto& one : all<Dictionary>(dataManager()->getUseKakaoFriendList())) {
        bool sent = std::ranges::any_of(invited, [&](auto& id) { return id->get() == one->view("uID"); });
        if (!one->boolean("isUseApp")) continue;
        // For a farm stay, blocked and already invited friends are left out. For a listing they
        // stay in the list, and showControl() gives them a mark.
        if (about_ == AlarmAbout::kFarmStay && (sent || one->boolean("isBlock"))) continue;
        auto entry = one->copy();
        entry->set("isSend", sent ? "Y" : "N");
        listed->add(entry);
    }
    return listed;
}

void MarketAlarmView::setSelectedItem(MarketAlarmItem* row, const std::string& friendId)
{
    chosenRow_ = row;
    listing_->setSelectedFriend(friendId);
}

void MarketAlarmView::sendMessageResult()
{
    // Taking the row out of chosenRow_ makes a second call return early, so one message is not
    // reported twice.
    auto row = std::exchange(chosenRow_, nullptr).hold();
    if (!row) return;
    if (about_ == AlarmAbout::kListing)
        userState()->requestInviteMarket(std::to_string(listing_->getMkid()), listing_->getSelectedFriend());
    else
        userState()->sendFarmStayInvitedId(listing_->getSelectedFriend());
    row->completeInviteMarketKakao();
}

void MarketAlarmItem::showControl(Side side)
{
    // The block is tested first, so a blocked friend who was already messaged shows the reject
    // mark.
    if (record(side)->boolean("isBlock"))
        plate(side)->showMark("kakaoMsg_btnReject@2x.png", PlayerPlate::kButtonPlace);
    else if (record(side)->boolean("isSend"))
        plate(side)->showMark("invite_item_invite@2x.png");
    else if (dataManager()->getAuthType() == AuthType::kFacebook)
        plate(side)->showButton("kakaoMsg_btnSend", buttonTag(side),
                                {this, [this, side] { doKakaoMsgSend(side); }});
}

void MarketAlarmItem::doKakaoMsgSend(Side side)
{
    auto send = [this, side] {
        // Set only once the player agrees, so a declined question leaves the side of an earlier
        // message as it was.
        chosen_ = side;
        std::string id = record(side)->text("uID");
        // The view must know the row and the friend before sending starts, because
        // sendMessageResult() reads both.
        callIf(uiManager()->getMarketAlarmView(), &MarketAlarmView::setSelectedItem, this, id);
        gameManager()->inviteMarketKakaoFriend(id);
    };
    bool listing = uiManager()->getMarketAlarmType() == AlarmAbout::kListing;
    THAlertView::ask(localeText(listing ? Text::kTellThisFriend : Text::kInviteThisFriendToStay),
                     {this, send}, buttonTag(side));
}

void MarketAlarmItem::completeInviteMarketKakao()
{
    // The record changes first, since showControl() picks the mark from it.
    record(chosen_)->set("isSend", "Y");
    showControl(chosen_);
}
