/*
 * Declares the handler for message pages and gifts. msgCenterReward works from its arguments alone
 * and needs no parsed reply.
 */
#pragma once

#include "net/replies/ActReceiver.h"

// Messages and the gifts in them.
class MessageCenterReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;
    void msgCenterReward(const std::string& type, int amount, int objectId);

private:
    void applySuccess() override;
    bool handleFailure() override;
    void storePage(bool first);
    void applyPage();
    void applyTaken();
};
