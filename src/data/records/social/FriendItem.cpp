/*
 * Fills a player entry from one of two kinds of server dictionary, a list entry or a
 * recommendation. The two use different keys for the same fields, for example "fpic" and "pic".
 */
#include "data/records/social/FriendItem.h"

#include "data/store/DataManager.h"

FriendItem::FriendItem(const Dictionary* server)
{
    userId_ = server->text("fuid");
    platformId_ = server->text("fkid");
    identityId_ = server->text("fkidpid");
    nick_ = server->text("fnick");
    host_ = server->text("fhost");
    picture_ = server->text("fpic");
    language_ = server->text("lang");
    experience_ = server->integer64("fexp");
    unionEnd_ = server->integer64("fgrade_end");
    lastAccess_ = server->integer64("lastaccess");
    level_ = server->integer("flv");
    hearts_ = server->integer("heart");
    inCouple_ = server->boolean("fpair");
    // Without the key the friend counts as visited.
    visited_ = !server->has("visit") || server->boolean("visit");
    farmStay_ = server->boolean("farmstay");
    favorite_ = server->boolean("favorite");

    auto* couple = dataManager()->getCoupleData();
    // Compares with the player's own couple data, so that data must be loaded before the entry is
    // built.
    partner_ = couple && couple->has("fuid") && couple->text("fuid") == userId_;
}

void FriendItem::setRecommed(const Dictionary* server)
{
    recommended_ = true;
    // Null only sets the two flags; the other fields keep their values.
    none_ = !server;
    if (!server) return;
    picture_ = server->text("pic");
    stickerOff_ = server->boolean("open");
    host_ = server->text("host");
    userId_ = server->text("fuid");
    platformId_ = server->text("fkid");
    identityId_ = server->text("fkidpid");
    friend_ = server->boolean("isFriend");
}

bool FriendItem::isUnionMember() const
{
    // The server time is in milliseconds, unionEnd_ in seconds. Membership ends at the very second
    // of unionEnd_.
    return unionEnd_ > 0 && dataManager()->getServerTimeByMSec() / 1000 < unionEnd_;
}
