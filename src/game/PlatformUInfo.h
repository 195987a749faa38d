#pragma once

#include "data/Prelude.h"

// A user of the publisher's platform: the player, or a friend.
class PlatformUInfo : public Object {
public:
    std::string getUserId() const
    {
        NOT_BUILT();
        return {};
    }
    std::string getNickname() const
    {
        NOT_BUILT();
        return {};
    }
    std::string getProfileUrl() const
    {
        NOT_BUILT();
        return {};
    }
};
