#pragma once

#include "data/Prelude.h"
#include "ui/dialogs/TopBanner.h"

// Confirms for a second what the player has just done.
class SocialKakaoMessageView : public TopBanner {
public:
    void setData(const std::string& argument, KAKAOMSG_TYPE kind);
};
