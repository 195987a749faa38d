#pragma once

#include "data/Prelude.h"

// A farm stay that is reserved for one friend and protected by a PIN.
class SecretFarmStayInfo : public Object {
public:
    int64_t getObjUid() const { return objUid_; }
    void setObjUid(int64_t uid) { objUid_ = uid; }
    bool getSecret() const { return secret_; }
    void setSecret(bool secret) { secret_ = secret; }
    int getPassword() const { return password_; }  // scrambled, see getScramblePass
    void setPassword(int password) { password_ = password; }
    int64_t getReserve_tm() const { return reserveTime_; }  // ms of server time
    void setReserve_tm(int64_t time) { reserveTime_ = time; }
    const std::string& getFUid() const { return friendUid_; }
    void setFUid(const std::string& uid) { friendUid_ = uid; }

private:
    int64_t objUid_ = 0;
    bool secret_ = false;
    int password_ = 0;
    int64_t reserveTime_ = 0;
    std::string friendUid_;
};
