#include "ui/parts/Avatar.h"

#include "net/downloads/ResourceDownLoadManager.h"
#include "net/downloads/ResourceDownLoadThumImage.h"
#include "ui/kit/Kit.h"

namespace {
constexpr int kAnyIndex = 9;  // the manager gives the real one
}

Avatar::Avatar() = default;
Avatar::~Avatar() = default;

bool Avatar::init(const std::string& placeholder) { return Sprite::init(pictureFile(placeholder)); }

void Avatar::load(const std::string& url, THUM_IMAGE_TYPE queue)
{
    stop();
    size_t ending = url.find(".jpg");
    if (ending == std::string::npos || ending == 0) return;
    download_ = make<ResourceDownLoadThumImage>(url, kAnyIndex, true, queue);
    if (!download_->getRunning()) return show();
    ResourceDownLoadManager::ShareInstance()->PushQue(download_);
    schedule(&Avatar::check);
}

void Avatar::stop()
{
    unschedule(&Avatar::check);
    download_.reset();
}

void Avatar::check()
{
    if (!download_->getRunning()) show();
}

void Avatar::show()
{
    if (auto picture = download_->getImage()) setTexture(picture->getTexture());
    stop();
}
