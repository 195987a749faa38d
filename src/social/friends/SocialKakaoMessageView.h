#pragma once

#include "data/Prelude.h"
#include "ui/dialogs/TopBanner.h"

// A banner that confirms the player's last action for one second.
class SocialKakaoMessageView : public TopBanner {
public:
    void setData(const std::string& argument, KAKAOMSG_TYPE kind);
};
