#pragma once

#include "ui/kit/ModalView.h"

// A social account that already has a game was linked to a device that has one too: shows both, and the
// player keeps one.
class AuthSelectView : public ModalView {
public:
    bool init(Dictionary* deviceGame, Dictionary* socialGame, const std::string& id);
    void show();
    void unRegisterAfterProcess();  // the other game is gone

private:
    struct Columns;
    void addGame(const Dictionary* game, const Columns& at);
    void keepDevice();
    void keepSocial();
    void ask(const std::string& question);
    void doAuthButton();
    void switchLogin();
    void setMenusEnabled(bool on);
    void enableMenus() { setMenusEnabled(true); }
    void doPlatformAuthClose();

    Ref<Dictionary> deviceGame_, socialGame_;
    std::string id_;
    bool keepsDevice_ = false;
    Ref<Menu> menu_;
};
