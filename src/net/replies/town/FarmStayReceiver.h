#pragma once

#include "net/replies/BaseReceiver.h"

// Farm stays: left in a friend's town, accepted, rejected or locked in the own one.
class FarmStayReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setObjUid(int64_t objectUid) { objectUid_ = objectUid; }
    void setFUid(const std::string& friendId) { friendId_ = friendId; }
    void setFarmInfo(const std::string& info, const std::string& name)
    {
        farmInfo_ = info;
        farmName_ = name;
    }
    void setResult(const Dictionary* reply) override;

private:
    void applyRequested();
    void countStay();
    void placeTaken();
    void requestFailed();
    void applySecret();

    int64_t objectUid_ = 0;  // where the stay is left or found
    std::string friendId_, farmInfo_, farmName_;
};
