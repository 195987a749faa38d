#pragma once

#include <string>

// Who waits for a picture that the phone's side fetches.
class IThumbnailLoad {
public:
    virtual ~IThumbnailLoad() = default;
    virtual void setCompleteDownload(int index) = 0;
    virtual std::string getThumbnailPath() = 0;  // where it lies once it is there
    virtual int getThumType() = 0;               // 0 when it stands in no queue
};
