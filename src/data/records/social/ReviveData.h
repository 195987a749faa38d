#pragma once

#include "data/Prelude.h"

// The friend who revived a withered crop.
class ReviveData : public Object {
public:
    ReviveData() = default;
    void setData(const std::string& picture, const std::string& userID, int level)
    {
        picture_ = picture;
        userID_ = userID;
        level_ = level;
    }
    // Web address of the friend's photo; may be empty.
    const std::string& getFPic() const { return picture_; }
    const std::string& getFUID() const { return userID_; }
    int getLevel() const { return level_; }

private:
    std::string picture_, userID_;
    int level_ = 0;
};
