#pragma once

#include "net/replies/ActReceiver.h"

// Friends who can be invited to a farm stay.
class FarmStayInviteReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;
    void setObjSeq(int objectId) { objectId_ = objectId; }

private:
    void applySuccess() override;
    bool handleFailure() override;

    int objectId_ = 0;
};
