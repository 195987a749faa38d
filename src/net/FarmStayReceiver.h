/*
 * Keeps the details of a farm stay request, set one by one before sending, until the reply
 * arrives.
 */
#pragma once

#include "net/BaseReceiver.h"

// Farm stays asked for, accepted, rejected or locked.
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
    // This uid has 64 bits, so passing it through an int would cut off large values.
    int64_t objectUid_ = 0;
    std::string friendId_;
    std::string farmInfo_, farmName_;
};
