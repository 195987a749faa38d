#pragma once

#include "data/Prelude.h"

// A friend who stays at one of the player's objects and adds a bonus to its harvest.
class FarmStayInfo : public Object {
public:
    int getFarmStayId() const { return id_; }
    void setFarmStayId(int id) { id_ = id; }
    int64_t getObjUid() const { return objUid_; }
    void setObjUid(int64_t uid) { objUid_ = uid; }
    int getFLv() const { return friendLevel_; }
    void setFLv(int level) { friendLevel_ = level; }
    int64_t getTime() const { return time_; }  // ms of server time
    void setTime(int64_t time) { time_ = time; }
    FARMSTAY_STATUS getStatus() const { return status_; }  // a StayStatus
    void setStatus(FARMSTAY_STATUS status) { status_ = status; }
    const std::string& getFName() const { return friendName_; }
    void setFName(const std::string& name) { friendName_ = name; }
    const std::string& getFUid() const { return friendUid_; }
    void setFUid(const std::string& uid) { friendUid_ = uid; }
    // Web address of the friend's photo; may be empty.
    const std::string& getFUrl() const { return friendPicture_; }
    void setFUrl(const std::string& url) { friendPicture_ = url; }
    const std::string& getUid() const { return uid_; }
    void setUid(const std::string& uid) { uid_ = uid; }

    int getBonusAmount() const;  // a new random amount at every call; at least 1
    int calculateBonus(int start, int rounds) const;
    bool randomBoolWithYesPercentage(float percent) const;

private:
    int id_ = 0;
    int64_t objUid_ = 0;
    int friendLevel_ = 0;
    int64_t time_ = 0;
    FARMSTAY_STATUS status_ = 0;
    std::string friendName_, friendUid_, friendPicture_, uid_;
};
