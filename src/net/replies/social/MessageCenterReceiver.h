#pragma once

#include "net/replies/BaseReceiver.h"

// Messages, and what their senders put into them.
class MessageCenterReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
    void msgCenterReward(const std::string& type, int amount, int objectId);

private:
    void storePage(bool first);
    void applyPage();
    void applyTaken();
};
