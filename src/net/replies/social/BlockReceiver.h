#pragma once

#include "net/replies/ActReceiver.h"

// Players who are blocked and unblocked.
class BlockReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;
    void setBlockId(const std::string& blockedId) { blockedId_ = blockedId; }
    // "add" blocks the other player, any other type unblocks. The flags tell how the two were connected
    // before.
    void setBlockType(const std::string& type, bool isFriend, bool isFollower, bool isPair)
    {
        type_ = type;
        friend_ = isFriend || isPair;
        follower_ = isFollower;
    }

private:
    void applySuccess() override;
    bool handleFailure() override;
    void applyBlocked();

    std::string blockedId_, type_;
    bool friend_ = false, follower_ = false;
};
