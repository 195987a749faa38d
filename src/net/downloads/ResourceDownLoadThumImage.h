#pragma once

#include <string>

#include "data/Prelude.h"
#include "net/downloads/IThumbnailLoad.h"

// Loads a player's picture from the cache, or downloads it through one of ResourceDownLoadManager's queues.
class ResourceDownLoadThumImage : public Object, public IThumbnailLoad {
public:
    static constexpr int kAnyIndex = 9;  // placeholder until `run` gets an index from the manager
    ResourceDownLoadThumImage(const std::string& url, int index, bool useCache, THUM_IMAGE_TYPE type);

    void run();  // called by the manager to start the download
    bool getRunning() const { return running_; }
    void setRunning(bool running) { running_ = running; }
    const std::string& getFileFullPath() const { return path_; }
    const std::string& getFileName() const { return file_; }
    THUM_IMAGE_TYPE getFriendType() const { return type_; }
    void setDownCompleted();
    Ref<Sprite> getImage() const;  // null until the picture is loaded; an invalid file is deleted

    void setCompleteDownload(int index) override;
    std::string getThumbnailPath() override { return path_; }
    THUM_IMAGE_TYPE getThumType() override { return type_; }

    // Loads the cached file as a texture with this key. Null when the file is missing or invalid; an invalid
    // file is deleted.
    static Ref<Texture> readPicture(const std::string& path, const std::string& key);
    // The file name in the cache for a picture's address; empty when the address gives no safe name.
    static std::string fileNameOf(const std::string& url);

private:
    std::string url_, path_, file_;
    int index_;
    bool useCache_, running_ = true;
    THUM_IMAGE_TYPE type_;
};
