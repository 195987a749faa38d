#pragma once

#include "ui/kit/ModalView.h"

// The player's settings: music, sounds, notifications, account and language, and links to the publisher's
// pages.
class OptionView : public ModalView {
public:
    bool init() override;
    void show();
    // `couponOn` shows the row for coupons. `unregisterText` is the question before the account is deleted.
    void show(bool couponOn, const std::string& unregisterText, const std::string&);
    void doClose();

    // No button calls these functions.
    void openHelp();
    void openHelpBesideToolBox();
    void unregister();

private:
    void addAccountButton();
    void removeView();

    void bgmOnOff(bool on);
    void effOnOff(bool on);
    void alarmOnOff(bool on);
    void onIDCopy();
    void onPolicy();
    void onCoupon();
    void onContact();
    void onBlockManage();
    void languageSetting();
    void logout();
    void snsSelect();

    Weak<Node> id_, policy_, coupon_, contact_, logout_;
    std::string unregisterText_;
};
