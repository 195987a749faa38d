#pragma once

#include <string>

#include "data/Prelude.h"
#include "net/downloads/IThumbnailLoad.h"

// A player's picture: from the cache at once, else through one of the queues of ResourceDownLoadManager.
class ResourceDownLoadThumImage : public Object, public IThumbnailLoad {
public:
    static constexpr int kAnyIndex = 9;  // until `run` gets the real one from the manager
    ResourceDownLoadThumImage(const std::string& url, int index, bool useCache, THUM_IMAGE_TYPE type);

    void run();  // the manager starts it
    bool getRunning() const { return running_; }
    void setRunning(bool running) { running_ = running; }
    const std::string& getFileFullPath() const { return path_; }
    const std::string& getFileName() const { return file_; }
    THUM_IMAGE_TYPE getFriendType() const { return type_; }
    void setDownCompleted();
    Ref<Sprite> getImage() const;  // null while there is none; a file that is no picture is deleted

    void setCompleteDownload(int index) override;
    std::string getThumbnailPath() override { return path_; }
    THUM_IMAGE_TYPE getThumType() override { return type_; }

    // The cached file as a texture under this key. Null when there is none; one that is no picture is
    // deleted.
    static Ref<Texture> readPicture(const std::string& path, const std::string& key);
    // The cache's name for an address; empty when it has none that is safe.
    static std::string fileNameOf(const std::string& url);

private:
    std::string url_, path_, file_;
    int index_;
    bool useCache_, running_ = true;
    THUM_IMAGE_TYPE type_;
};
