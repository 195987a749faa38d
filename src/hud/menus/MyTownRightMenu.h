#pragma once

#include "hud/bars/MenuObj.h"

// The column at the right of the player's own town: guest book, messages, bulk actions, and the free-seed
// offer or the market.
class MyTownRightMenu : public MenuObj {
public:
    MyTownRightMenu();
    void showMenu() override;
    void hideMenu() override { hideRightMenu(); }
    void enable() override { setEnabled(true); }
    void disable() override { setEnabled(false); }

    void setGuestBadge(bool shown);
    void setMsgCenterBadge(int count);
    void refreshMarketMenu();
    void tapJoyBtnRefresh();

private:
    Node* addGuestBookButton();
    void addOffer();
    void setEnabled(bool enabled);
    int showOfferTime();  // returns the seconds until the next offer
    void tapJoyTimeLabelCheck();

    void onGuestBookSelected();
    void onMsgCenterSelected();
    void onAtOnceSelected();
    void onTapJoy();

    Node *guestBadge_ = nullptr, *messageBadge_ = nullptr;
    ImageItem *offer_ = nullptr, *market_ = nullptr;
    OutlinedLabel *messageCount_ = nullptr, *offerTime_ = nullptr;
    bool enabled_ = true;
};
