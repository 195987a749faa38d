#pragma once

#include "net/replies/BaseReceiver.h"

// Players who are blocked and unblocked.
class BlockReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setBlockId(const std::string& blockedId) { blockedId_ = blockedId; }
    // "add" blocks, anything else unblocks. The flags say what the player was to the blocked one.
    void setBlockType(const std::string& type, bool isFriend, bool isFollower, bool isPartner)
    {
        type_ = type;
        friend_ = isFriend || isPartner;
        follower_ = isFollower;
    }
    void setResult(const Dictionary* reply) override;

private:
    void blocked();

    std::string blockedId_, type_;
    bool friend_ = false, follower_ = false;
};
