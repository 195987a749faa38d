/*
 * Carries the player's id and the kind of request from the sender to the moment the reply arrives.
 */
#pragma once

#include "net/BaseReceiver.h"

// Players who are blocked.
class BlockReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setBlockId(const std::string& blockedId) { blockedId_ = blockedId; }
    // setResult compares type with "add"; outside of getBlock, another value counts as lifting the
    // block.
    void setBlockType(const std::string& type, bool first, bool second, bool third)
    {
        type_ = type;
        first_ = first;
        second_ = second;
        third_ = third;
    }
    void setResult(const Dictionary* reply) override;

private:
    std::string blockedId_;
    std::string type_;
    bool first_ = false, second_ = false, third_ = false;
};
