/*
 * Shows the photo marked as selected in a profile, from the cache if possible and otherwise by a
 * download. loadChosen() derives the full-size address and file name from those of the thumbnail,
 * then either shows the file or registers with ResourceDownLoadManager and starts the native
 * download. The index from that registration ties the later setCompleteDownload() to this request.
 */
#include "ui/parts/MainPhoto.h"

#include "data/store/DataManager.h"
#include "engine/io/Files.h"
#include "game/bridge/NativeBridge.h"
#include "net/downloads/ResourceDownLoadManager.h"
#include "net/downloads/ResourceDownLoadThumImage.h"

namespace {

constexpr std::string_view kSmall = "thum_";

std::string chosenAddress(const Array* photos)
{
    // The first selected photo with an address wins; a null array gives an empty address.
    for (int i = 0; photos && i < photos->count(); ++i) {
        auto* photo = photos->at<Dictionary>(i);
        if (photo && photo->boolean("isSelect") && !photo->view("url").empty()) return photo->text("url");
    }
    return {};
}

}  // namespace

void MainPhoto::loadChosen(const Array* photos, Cache cache)
{
    // Must come before path_ changes, because abandon() deletes the file that path_ names.
    abandon();
    std::string url = chosenAddress(photos), small = ResourceDownLoadThumImage::fileNameOf(url);
    if (!small.starts_with(kSmall) || !small.ends_with(".jpg")) return;
    // "thum_ab.jpg" becomes "ab.jpg", the name of the full-size photo.
    std::string name = replaceAll(small, kSmall, "");
    path_ = dataManager()->getCacheFilePath(name);
    if (cache == Cache::Refresh) Files::shared().remove(path_);
    if (Files::shared().exists(path_)) return showFile();
    // An index of 0 or below means that no download was registered, so none is started.
    index_ = std::max(0, ResourceDownLoadManager::ShareInstance()->getThumbnailDownloadIndex(this));
    if (index_ != 0) tovakCallbackJNISSSL("thumnail_download", replaceAll(url, kSmall, ""), name, index_);
}

void MainPhoto::abandon()
{
    if (index_ == 0) return;
    Files::shared().remove(path_);
    ResourceDownLoadManager::ShareInstance()->removeDownloadFromThumbnailDictionaryWithIndex(
        std::exchange(index_, 0));
}

void MainPhoto::setCompleteDownload(int index)
{
    // A late report for an earlier download carries another index and is ignored.
    if (index != index_) return;
    // Cleared first, so that a later abandon() keeps the finished file.
    index_ = 0;
    showFile();
}

void MainPhoto::showFile()
{
    auto picture = ResourceDownLoadThumImage::readPicture(path_, path_);
    if (picture && getTexture()) showPhoto(picture);
}
