#pragma once

#include <string>

#include "data/codes/Kinds.h"

// The queues of ResourceDownLoadManager.
namespace PictureQueue {
inline constexpr THUM_IMAGE_TYPE kGeneral = 0, kFriends = 1, kFollowers = 2;
}

// The listener for a picture that the phone's side downloads.
class IThumbnailLoad {
public:
    virtual ~IThumbnailLoad() = default;
    virtual void setCompleteDownload(int index) = 0;
    virtual std::string getThumbnailPath() = 0;  // the picture's path after the download
    virtual THUM_IMAGE_TYPE getThumType() = 0;
};
