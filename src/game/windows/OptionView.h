#pragma once

#include "ui/kit/ModalView.h"

// The player's settings: music, sounds and notifications, the account, the language, and ways to the
// publisher.
class OptionView : public ModalView {
public:
    bool init() override;
    void show();
    // `couponOn`: the publisher's board is open to this player. `unregisterText` asks whether to delete the
    // account.
    void show(bool couponOn, const std::string& unregisterText, const std::string&);
    void doClose();

    // No button leads to these.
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
