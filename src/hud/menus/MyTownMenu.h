/*
 * Declares the tray of tools, whose storage button carries a badge and, during the tutorial, an
 * arrow.
 */
#pragma once

#include "hud/bars/MenuObj.h"

class TutorialArrow;

// The tool box, which replaces the town's bottom menu.
class MyTownMenu : public MenuObj {
public:
    MyTownMenu();
    void showMenu() override;
    void hideMenu() override;
    bool isOpen() const { return open_; }
    void reloadAnimation();

private:
    void OnEditSelected();
    void OnProfileSelected();
    void OnGooglePlaySelected();
    void OnAlbumSelected();
    void OnStorageSelected();
    void OnInvenSelected();
    void OnOptionSelected();
    void OnCaptureSelected();

    Node *storage_ = nullptr, *storageBadge_ = nullptr;
    // A weak reference, so this menu doesn't keep the arrow alive.
    Weak<TutorialArrow> arrow_;
    bool open_ = false;
};
