#pragma once

#include "ui/screens/UnbuiltWindow.h"

class MarketItemdata;

class MarketAlarmView : public UnbuiltWindow {
public:
    MarketAlarmView(MARKET_KAKAO_ALARMVIEW_TYPE kind, MarketItemdata*, Object*)
        : UnbuiltWindow("Tell a friend", &UIManager::closeMarketAlarmView), kind_(kind)
    {
        NOT_BUILT();
    }
    int getViewType() const { return kind_; }
    MarketItemdata* getCurrentMarketItemData() const
    {
        NOT_BUILT();
        return {};
    }
    void sendMessageResult() { NOT_BUILT(); }

private:
    int kind_;
};
