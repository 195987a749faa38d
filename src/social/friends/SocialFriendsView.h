#pragma once

#include "ui/screens/UnbuiltWindow.h"

class SocialFriendsView : public UnbuiltWindow {
public:
    SocialFriendsView() : UnbuiltWindow("Friends", [](UIManager& ui) { ui.closeSocialView(true); })
    {
        NOT_BUILT();
    }
    void inAnimation() { NOT_BUILT(); }
    void updateView(SOCIAL_TAB_TYPE /*tab*/) { NOT_BUILT(); }
    SOCIAL_TAB_TYPE getSelectedTab() const { return 1; }
};
