#pragma once

#include "net/replies/ActReceiver.h"

// Farm stays: left in a friend's town, accepted, rejected or locked in the own one.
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
    bool showOtherGuest();  // false: the reply names none
    void applyRefusal();
    void applySecret();

    int64_t objectUid_ = 0;  // where the stay is left or found
    std::string friendId_, farmInfo_, farmName_;
};
