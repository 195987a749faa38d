#pragma once

#include "data/records/shop/MarketItemdata.h"
#include "ui/parts/PlayerListView.h"
#include "ui/parts/PlayerRow.h"

// A row of two messenger friends. The player can message each of them about a listing or a farm stay.
class MarketAlarmItem : public PlayerRow {
public:
    MarketAlarmItem() : PlayerRow("uName", "uAvatarURL") {}
    void completeInviteMarketKakao();  // marks the last chosen friend as messaged

private:
    void showControl(Side side) override;
    void doKakaoMsgSend(Side side);

    Side chosen_ = kFirst;
};

// Lists the messenger friends to whom the player can send word of a listing, or an invitation to a farm stay.
// For a farm stay, `listing` only holds the object's id and the friends already invited.
class MarketAlarmView : public PlayerListView {
public:
    using PlayerListView::init;
    bool init(MARKET_KAKAO_ALARMVIEW_TYPE about, MarketItemdata* listing);
    MARKET_KAKAO_ALARMVIEW_TYPE getViewType() const { return about_; }
    MarketItemdata* getCurrentMarketItemData() const { return listing_.get(); }
    void setSelectedItem(MarketAlarmItem* row, const std::string& friendId);
    void sendMessageResult();  // called when the messenger has sent the message

private:
    Ref<Array> friendsToList() const;

    MARKET_KAKAO_ALARMVIEW_TYPE about_ = 0;
    Ref<MarketItemdata> listing_;
    Weak<MarketAlarmItem> chosenRow_;
};
