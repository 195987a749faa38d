/*
 * Wraps one engine download, which the caller drives by polling `getRunning`; that call also
 * passes the progress on to GameManager.
 */
#include "net/downloads/ResourceDownload.h"

#include "engine/io/Download.h"
#include "engine/io/Files.h"
#include "game/flow/GameManager.h"

Ref<ResourceDownload> ResourceDownload::downloadWithURL(const std::string& url, DOWNLOAD_FILE_TYPE kind,
                                                        const std::string& path, const std::string& file)
{
    auto download = make<ResourceDownload>();
    download->url_ = url;
    download->kind_ = kind;
    download->path_ = path;
    download->file_ = file;
    if (!path.empty()) Files::shared().remove(path);  // so that the old file isn't mistaken for the new one
    download->download_ = std::make_unique<Download>(url, path);
    return download;
}

// Defined here because the header only declares Download, and deleting it needs the full type.
ResourceDownload::~ResourceDownload() = default;

bool ResourceDownload::getRunning()
{
    if (!download_) return false;
    bool running = download_->isRunning();
    if (float part = download_->progress(); part > 0) gameManager()->setRscDownloadCount(part, 1);
    // Released only after the last progress has been reported; later calls return false at once.
    if (!running) download_.reset();
    return running;
}

std::string ResourceDownload::getFileName()
{
    // Overwrites the address: "a/b.zip" becomes "b.zip", and a second call changes nothing.
    url_ = url_.substr(url_.rfind('/') + 1);
    return url_;
}
