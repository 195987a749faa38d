/*
 * Turns a picture's address into a file name in the cache, has the phone's side download the file,
 * and decodes it into a texture. The constructor decides whether a download is needed at all. If
 * so, `run` registers the object with the manager under an index, and `running_` stays true until
 * that index is reported back or the manager clears it.
 */
#include "net/downloads/ResourceDownLoadThumImage.h"

#include <algorithm>

#include "data/store/DataManager.h"
#include "engine/io/Files.h"
#include "engine/scene/Sprite.h"
#include "game/bridge/NativeBridge.h"
#include "net/downloads/ResourceDownLoadManager.h"
#include "ui/screens/UIManager.h"

std::string ResourceDownLoadThumImage::fileNameOf(const std::string& url)
{
    std::string name = url;
    size_t begin = url.find("thum_");
    // For "a/thum_12.jpg?x=3" this finds 2 and 9, which gives "thum_12.jpg". Without both marks
    // the whole address goes on to the next step.
    size_t end = begin == std::string::npos ? begin : url.find(".jpg", begin);
    if (end != std::string::npos) name = url.substr(begin, end + 4 - begin);
    // Other players supply the addresses, so only a plain file name may be used in the cache folder.
    name = name.substr(name.rfind('/') + 1);
    // The bytes are compared as unsigned, since as negative values those of non-English letters
    // would count as control characters.
    bool odd = std::any_of(name.begin(), name.end(),
                           [](unsigned char c) { return c < ' ' || c == 127 || c == '\\'; });
    return odd || name == "." || name == ".." ? std::string() : name;
}

ResourceDownLoadThumImage::ResourceDownLoadThumImage(const std::string& url, int index, bool useCache,
                                                     THUM_IMAGE_TYPE type)
    : url_(url), file_(fileNameOf(url)), index_(index), useCache_(useCache), type_(type)
{
    auto* store = dataManager();
    if (!file_.empty()) path_ = store->getCacheFilePath(file_);
    // An old file that won't be used must go, because `start` takes an existing file for a
    // finished download.
    if (path_.empty())
        running_ = false;
    else if (useCache && store->isExistFile(path_))
        running_ = false;
    else
        store->removeCacheImage(path_);
}

void ResourceDownLoadThumImage::run()
{
    auto* manager = ResourceDownLoadManager::ShareInstance();
    index_ = manager->getThumbnailDownloadIndex(this);
    bool missing = !useCache_ || !dataManager()->isExistFile(path_);
    if (!url_.empty() && !file_.empty() && index_ != ResourceDownLoadManager::kNoIndex && missing) {
        tovakCallbackJNISSSL("thumnail_download", url_, file_, index_);
        return;
    }
    // Nothing to download: the index goes through the manager's list, so the queue isn't changed
    // while `start` is still working on it.
    running_ = false;
    manager->thumbDownloadComplete(index_);
}

void ResourceDownLoadThumImage::setCompleteDownload(int index)
{
    if (index == index_) running_ = false;
}

void ResourceDownLoadThumImage::setDownCompleted() { uiManager()->thumbnailDownloadComplete(index_); }

Ref<Texture> ResourceDownLoadThumImage::readPicture(const std::string& path, const std::string& key)
{
    constexpr int64_t kMostPixels = 1 << 23;  // a list of larger pictures would use too much memory
    auto bytes = path.empty() ? std::nullopt : Files::shared().read(path);
    if (!bytes) return nullptr;
    auto picture = Image::decode(*bytes);
    // The limit is 8,388,608 pixels: 4096 by 2048 just passes, 4096 by 4096 is reduced. The 64-bit
    // product can't overflow.
    while (picture && int64_t{picture->width()} * picture->height() > kMostPixels)
        picture = picture->halved();
    if (picture) return TextureCache::shared().add(key, picture);
    // Without the broken file, a later request that uses the cache downloads it again.
    Files::shared().remove(path);
    return nullptr;
}

Ref<Sprite> ResourceDownLoadThumImage::getImage() const
{
    Ref<Texture> picture = readPicture(path_, url_);
    return picture ? make<Sprite>(picture) : nullptr;
}
