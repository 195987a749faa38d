/*
 * Handles the reply to an invitation sent to an inactive friend: on success it applies the
 * invitation and then marks the friend's cell, and the base class finishes the work.
 */
#include "net/replies/social/AwakeSleepUserReceiver.h"

#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "social/invite/SocialFriendsInviteItem.h"

AwakeSleepUserReceiver::AwakeSleepUserReceiver(const std::string& act, const std::string& requestId,
                                               bool userUpdate)
    : FriendListReceiver(act, requestId, userUpdate)
{
    setOpenView(true);
}

AwakeSleepUserReceiver::~AwakeSleepUserReceiver() = default;

void AwakeSleepUserReceiver::setInviteItem(SocialFriendsInviteItem* cell, const std::string& platformId)
{
    // Set both before the reply arrives, since success marks this cell with this id.
    cell_ = cell;
    platformId_ = platformId;
}

void AwakeSleepUserReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        applyInvitation();
        callIf(cell_.get(), &SocialFriendsInviteItem::setInviteOk, platformId_);
    } else if (errorCode() == Refusal::kTooManyInvitations) {
        // This refusal has its own message, so the base class is skipped and the receiver leaves
        // the queue here. Other failures go on to the base class.
        gameManager()->showKakaoLimitError();
        return removeFromQueue();
    }
    BaseReceiver::setResult(reply);
}
