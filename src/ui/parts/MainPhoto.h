#pragma once

#include "net/downloads/IThumbnailLoad.h"
#include "ui/parts/Avatar.h"

// The photo that a player has chosen for the profile, in its full size. It waits in no queue.
class MainPhoto : public Avatar, public IThumbnailLoad {
public:
    enum class Cache { Use, Refresh };
    // Takes a profile's "pics". A photo whose address lacks "thum_" or ".jpg" leaves the placeholder.
    void loadChosen(const Array* photos, Cache cache = Cache::Use);
    void abandon();  // an unfinished download, and what has come of its file

    void setCompleteDownload(int index) override;
    std::string getThumbnailPath() override { return path_; }
    int getThumType() override { return 0; }

private:
    void showFile();

    std::string path_;
    int index_ = 0;  // of the running download
};
