#pragma once

#include "net/replies/ActReceiver.h"

// Players who are blocked and unblocked.
class BlockReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;
    void setBlockId(const std::string& blockedId) { blockedId_ = blockedId; }
    void setBlockType(const std::string& type)
    {
        type_ = type;
    }  // "add" blocks the other player, any other unblocks

private:
    void applySuccess() override;
    bool handleFailure() override;
    void applyBlocked();

    std::string blockedId_, type_;
};
