#pragma once

#include "data/Prelude.h"

// A user of the publisher's platform: the player, or a friend.
class PlatformUInfo : public Object {
public:
    PlatformUInfo(const std::string& id, const std::string& nickname);  // a guest
    explicit PlatformUInfo(const std::string& json);
    PlatformUInfo(const Dictionary* user, bool installed);

    const std::string& getUserId() const { return id_; }
    const std::string& getNickname() const { return nickname_; }
    const std::string& getFriendNickname() const { return friendNickname_; }
    const std::string& getProfileUrl() const { return picture_; }
    bool isInstalled() const { return installed_; }  // whether the friend plays this game
    bool isMessageBlocked() const { return messageBlocked_; }
    bool isGuest() const { return guest_; }

private:
    std::string id_, nickname_, friendNickname_, picture_;
    bool installed_ = false, messageBlocked_ = false, guest_ = false;
};
