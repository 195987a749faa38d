#pragma once

#include "net/downloads/IThumbnailLoad.h"
#include "ui/parts/Avatar.h"

// The photo that a player has chosen for the profile, in full size. It is downloaded at once, without a
// queue.
class MainPhoto : public Avatar, public IThumbnailLoad {
public:
    enum class Cache { Use, Refresh };
    // Shows the chosen photo of a profile's "pics". If its URL lacks "thum_" or ".jpg", the placeholder
    // stays.
    void loadChosen(const Array* photos, Cache cache = Cache::Use);
    void abandon();  // cancels a running download and deletes its partial file

    void setCompleteDownload(int index) override;
    std::string getThumbnailPath() override { return path_; }
    int getThumType() override { return 0; }

private:
    void showFile();

    std::string path_;
    int index_ = 0;  // index of the running download; 0 if there is none
};
