#pragma once

#include <string>

#include "data/codes/Kinds.h"

// The queues of ResourceDownLoadManager.
namespace PictureQueue {
inline constexpr THUM_IMAGE_TYPE kGeneral = 0, kFriends = 1, kFollowers = 2;
}

// Who waits for a picture that the phone's side fetches.
class IThumbnailLoad {
public:
    virtual ~IThumbnailLoad() = default;
    virtual void setCompleteDownload(int index) = 0;
    virtual std::string getThumbnailPath() = 0;  // where it lies once it is there
    virtual THUM_IMAGE_TYPE getThumType() = 0;
};
