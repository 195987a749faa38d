#pragma once

#include "house/market/MarketItemdata.h"
#include "ui/parts/PlayerListView.h"
#include "ui/parts/PlayerRow.h"

// Two messenger friends who can be sent word of a listing or a farm stay.
class MarketAlarmItem : public PlayerRow {
public:
    MarketAlarmItem() : PlayerRow("uName", "uAvatarURL") {}
    void completeInviteMarketKakao();  // marks the friend who was chosen last

private:
    void showControl(Side side) override;
    void doKakaoMsgSend(Side side);

    Side chosen_ = kFirst;
};

// Lets the player choose the messenger friends who hear of a listing, or are asked to a farm stay. For a farm
// stay the listing only carries the object's id and who was asked already.
class MarketAlarmView : public PlayerListView {
public:
    using PlayerListView::init;
    bool init(MARKET_KAKAO_ALARMVIEW_TYPE about, MarketItemdata* listing);
    MARKET_KAKAO_ALARMVIEW_TYPE getViewType() const { return about_; }
    MarketItemdata* getCurrentMarketItemData() const { return listing_.get(); }
    void setSelectedItem(MarketAlarmItem* row, const std::string& friendId);
    void sendMessageResult();  // the messenger has sent the message

private:
    Ref<Array> friendsToList() const;

    MARKET_KAKAO_ALARMVIEW_TYPE about_ = 0;
    Ref<MarketItemdata> listing_;
    Weak<MarketAlarmItem> chosenRow_;
};
