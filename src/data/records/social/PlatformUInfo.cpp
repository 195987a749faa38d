/*
 * Builds a platform user either from an id and a nickname, as a guest, or from the platform's
 * dictionary.
 */
#include "data/records/social/PlatformUInfo.h"

#include "data/files/JsonUtil.h"

PlatformUInfo::PlatformUInfo(const std::string& id, const std::string& nickname)
    : id_(id), nickname_(nickname), guest_(true)
{}

// The parsed dictionary lives until the delegated constructor has finished reading it.
PlatformUInfo::PlatformUInfo(const std::string& json) : PlatformUInfo(JsonUtil::parse(json).get(), true) {}

PlatformUInfo::PlatformUInfo(const Dictionary* user, bool installed) : installed_(installed)
{
    // Without a dictionary the texts stay empty, but installed_ keeps the value passed in.
    if (!user) return;
    id_ = user->text("user_id");
    nickname_ = user->text("nickname");
    friendNickname_ = user->text("friend_nickname");
    picture_ = user->text("profile_image_url");
    messageBlocked_ = user->boolean("message_blocked");
}
