#pragma once

#include "net/replies/BaseReceiver.h"

// Friends who can be invited to a farm stay.
class FarmStayInviteReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setObjSeq(int objectId) { objectId_ = objectId; }
    void setResult(const Dictionary* reply) override;

private:
    int objectId_ = 0;
};
