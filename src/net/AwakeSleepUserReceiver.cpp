/*
 * Finishes an invitation: success applies it and marks the cell, while error ER005 shows the Kakao
 * limit message and ends there.
 */
#include "net/AwakeSleepUserReceiver.h"

#include "game/GameManager.h"
#include "social/SocialFriendsInviteItem.h"
#include "ui/Tell.h"

AwakeSleepUserReceiver::AwakeSleepUserReceiver(const std::string& act, const std::string& requestId,
                                               bool userUpdate)
    : FriendListReceiver(act, requestId, userUpdate)
{
    setOpenView(true);
}

// Defined here, where the include makes SocialFriendsInviteItem a complete type for the
// destruction of cell_.
AwakeSleepUserReceiver::~AwakeSleepUserReceiver() = default;

void AwakeSleepUserReceiver::setInviteItem(SocialFriendsInviteItem* cell) { cell_ = cell; }

void AwakeSleepUserReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        applyInvitation();
        tell(cell_.get(), &SocialFriendsInviteItem::setInviteOk);
    } else if (data() && data()->text("errcode") == "ER005") {
        GameManager::sharedManager()->showKakaoLimitError();
        return removeFromQueue();
    }
    // This names BaseReceiver, so FriendListReceiver::setResult is passed over.
    BaseReceiver::setResult(reply);
}
