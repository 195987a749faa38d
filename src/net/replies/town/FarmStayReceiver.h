#pragma once

#include "net/replies/ActReceiver.h"

// Farm stays: requested in a friend's town, or accepted, rejected or locked in the player's own.
class FarmStayReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;
    void setObjUid(int64_t objectUid) { objectUid_ = objectUid; }
    void setFUid(const std::string& friendId) { friendId_ = friendId; }
    void setFarmInfo(const std::string& info, const std::string& name)
    {
        farmInfo_ = info;
        farmName_ = name;
    }

private:
    void applySuccess() override;
    bool handleFailure() override;
    void applyRequested();
    void countStay();
    void applyPlaceTaken();
    bool showOtherGuest();  // false when the reply names no other guest
    void applyRefusal();
    void applySecret();

    int64_t objectUid_ = 0;  // the object at which the friend stays
    std::string friendId_, farmInfo_, farmName_;
};
