/*
 * Holds two lists with different rules, and answers questions about either of them by type. The
 * guest book is sorted again by "postId" after each addition, while the message centre keeps the
 * order in which entries arrive and takes an id once. The readers go through getMsgData(), so an
 * unknown type or a list that isn't loaded gives them null, which they turn into 0, false or an
 * empty text.
 */
#include "data/records/social/MessageData.h"

#include "data/codes/SocialCodes.h"
#include "data/records/social/EntryList.h"

// --- Guest book, newest first

void MessageData::setGuestBookData(const Array* entries)
{
    // A null argument leaves the guest book unloaded, so a later call can still fill it.
    if (!guestBook_) addGuestBookData(entries);
}

void MessageData::addGuestBookData(const Array* entries)
{
    if (!entries) return;
    if (!guestBook_) guestBook_ = make<Array>();
    guestBook_->addAll(entries);
    // A page may hold entries newer than those listed: 9 and 5 followed by 7 become 9, 7, 5.
    sortByNumber(guestBook_, "postId", true);
}

void MessageData::resetGuestBookData() { guestBook_.reset(); }

// --- Message centre, as the server orders it

void MessageData::setMsgCenterData(const Array* entries)
{
    if (!msgCenter_ && entries) msgCenter_ = entries->copy();
}

void MessageData::addMsgCenterData(const Array* entries)
{
    if (!msgCenter_) msgCenter_ = make<Array>();
    addUnlisted(msgCenter_, entries, "msgId");
}

void MessageData::deleteMsgData(const std::string& msgID)
{
    for (int i = 0; msgCenter_ && i < msgCenter_->count(); ++i) {
        auto* entry = msgCenter_->at<Dictionary>(i);
        // Without the has() test, an entry that lacks an id could match an empty msgID. The loop
        // ends at the first match, because removal shifts the later indexes.
        if (entry && entry->has("msgId") && entry->text("msgId") == msgID) return msgCenter_->removeAt(i);
    }
}

void MessageData::resetMsgCenterData() { msgCenter_.reset(); }

// --- Either of them

Array* MessageData::getMsgData(MESSAGE_TYPE type) const
{
    if (type == MessageList::kGuestBook) return guestBook_;
    return type == MessageList::kCentre ? msgCenter_.get() : nullptr;
}

int MessageData::getMsgDataCount(MESSAGE_TYPE type) const
{
    const Array* list = getMsgData(type);
    return list ? list->count() : 0;
}

bool MessageData::getMsgGetNextData(MESSAGE_TYPE type) const
{
    return type == MessageList::kGuestBook ? guestNext_ != 0 : type == MessageList::kCentre && msgNext_;
}

int MessageData::lastPostId(MESSAGE_TYPE type) const
{
    const Array* list = getMsgData(type);
    // An empty message centre would otherwise be read at index -1.
    if (!list || list->empty()) return 0;
    auto* entry = list->at<Dictionary>(type == MessageList::kGuestBook ? 0 : list->count() - 1);
    return entry ? entry->integer(type == MessageList::kGuestBook ? "postId" : "msgId") : 0;
}

bool MessageData::isFriend(MESSAGE_TYPE type, int index) const
{
    const Array* list = getMsgData(type);
    auto* entry = list ? list->at<Dictionary>(index) : nullptr;
    return entry && entry->boolean("isFriend");
}

std::string MessageData::getFuid(MESSAGE_TYPE type, int index) const
{
    const Array* list = getMsgData(type);
    auto* entry = list ? list->at<Dictionary>(index) : nullptr;
    return entry ? entry->text("from") : "";
}

void MessageData::addFriendGuestBookTableViewUpdate()
{
    for (const Array* list : {guestBook_.get(), msgCenter_.get()}) {
        for (int i = 0; list && i < list->count(); ++i) {
            auto* entry = list->at<Dictionary>(i);
            // An empty addedFriend_ must mark nothing, or entries without a sender would match it.
            if (entry && !addedFriend_.empty() && entry->text("from") == addedFriend_)
                entry->set("isFriend", "Y");
        }
    }
}

void MessageData::addNoticeData(const Dictionary* notice) { notice_ = notice ? notice->copy() : nullptr; }
