#pragma once

#include "ui/kit/ModalView.h"

// Opens when the player links a social account and both the account and the device already have a game. Shows
// both games, and the player chooses which one to keep.
class AuthSelectView : public ModalView {
public:
    bool init(Dictionary* deviceGame, Dictionary* socialGame, const std::string& id);
    void show();
    void unRegisterAfterProcess();  // called when the other game has been deleted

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
