#pragma once

#include "data/Prelude.h"

// The guest book, the message centre and the current notice. Entries are the server's dictionaries.
class MessageData : public Object {
public:
    int getGuestDataNext() const { return guestNext_; }  // not 0 when the server has more entries
    void setGuestDataNext(int next) { guestNext_ = next; }
    int getMsgDataTotal() const { return msgTotal_; }  // number of messages on the server
    void setMsgDataTotal(int total) { msgTotal_ = total; }
    bool getIsNotice() const { return isNotice_; }
    void setIsNotice(bool notice) { isNotice_ = notice; }
    bool getMsgDataNext() const { return msgNext_; }
    void setMsgDataNext(bool next) { msgNext_ = next; }

    void setGuestBookData(const Array* entries);  // ignored when the guest book already has entries
    void addGuestBookData(const Array* entries);
    void resetGuestBookData();
    void setMsgCenterData(const Array* entries);  // ignored when there already are messages
    void addMsgCenterData(const Array* entries);  // adds the messages that aren't in the list yet
    void deleteMsgData(const std::string& msgID);
    void resetMsgCenterData();

    Array* getMsgData(MESSAGE_TYPE type) const;  // null when nothing is loaded
    int getMsgDataCount(MESSAGE_TYPE type) const;
    bool getMsgGetNextData(MESSAGE_TYPE type) const;
    int lastPostId(MESSAGE_TYPE type) const;  // id of the last entry, after which the next page begins
    bool isFriend(MESSAGE_TYPE type, int index) const;
    std::string getFuid(MESSAGE_TYPE type, int index) const;

    void setAddFriendFuid(const std::string& userID) { addedFriend_ = userID; }
    // Marks the guest-book entries written by the friend just added.
    void addFriendGuestBookTableViewUpdate();

    void addNoticeData(const Dictionary* notice);  // null removes the notice
    Dictionary* getNoticeData() const { return notice_; }

private:
    int guestNext_ = 0;
    int msgTotal_ = 0;
    bool isNotice_ = false;
    bool msgNext_ = false;
    Ref<Array> guestBook_, msgCenter_;
    std::string addedFriend_;
    Ref<Dictionary> notice_;
};
