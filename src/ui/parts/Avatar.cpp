#include "ui/parts/Avatar.h"

#include "engine/scene/Layer.h"
#include "net/downloads/ResourceDownLoadManager.h"
#include "net/downloads/ResourceDownLoadThumImage.h"

Avatar::Avatar() = default;
Avatar::~Avatar() = default;

// If the placeholder's file is missing, the avatar is an empty sprite that can still be placed.
bool Avatar::init(const std::string& placeholder)
{
    return Sprite::init(pictureFile(placeholder)) || Sprite::init();
}

void Avatar::load(const std::string& url, THUM_IMAGE_TYPE queue)
{
    size_t ending = url.find(".jpg");
    loadAny(ending == std::string::npos || ending == 0 ? "" : url, queue);
}

void Avatar::loadAny(const std::string& url, THUM_IMAGE_TYPE queue) { fetch(url, queue, true); }

void Avatar::fetch(const std::string& url, THUM_IMAGE_TYPE queue, bool useCache)
{
    stop();
    if (url.empty()) return;
    download_ = make<ResourceDownLoadThumImage>(url, ResourceDownLoadThumImage::kAnyIndex, useCache, queue);
    if (!download_->getRunning()) return check();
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
    if (download_->getRunning()) return;
    auto picture = download_->getImage();
    // Without a placeholder the avatar has no size, so the picture would appear in its own size, which could
    // be very large.
    if (picture && getTexture()) showPhoto(picture->getTexture());
    if (picture) shownFile_ = download_->getFileFullPath();
    stop();
    arrived_(picture.get());
}

void Avatar::showPhoto(Ref<Texture> photo)
{
    const Size whole = photo->size(), frame = getContentSize();
    const float scale = std::min(whole.width / frame.width, whole.height / frame.height);
    const Size part{frame.width * scale, frame.height * scale};
    show(std::move(photo), Rect({(whole.width - part.width) / 2, (whole.height - part.height) / 2}, part),
         frame);
}

Avatar* addAvatar(Node* parent, const std::string& url, Size size, Spot at, Point anchor, int z)
{
    auto* avatar = place(parent, make<Avatar>(), at, anchor, z);
    stretchTo(avatar, size);
    avatar->load(url);
    return avatar;
}

bool Thumbnail::init(Size size, const std::string& frame, Ref<Avatar> picture)
{
    // Nothing sticks out behind the rounded corners of the frame, or of a picture that is a button.
    constexpr float kCorner = 3;
    const Size inner{size.width - 2 * kCorner, size.height - 2 * kCorner};
    setContentSize(size);
    place(this, make<ColorLayer>(kBlack, 255, inner), {kCorner, kCorner});
    picture_ = std::move(picture);
    stretchTo(picture_, frame.empty() ? size : inner);
    place(this, picture_, fromMiddle(0, 0), Anchor::kMiddle);
    if (!frame.empty()) place(this, frame, {0, 0}, Anchor::kBottomLeft);
    return true;
}

Thumbnail* addThumbnail(Node* parent, Size size, const std::string& frame, Spot at, Point anchor, int z)
{
    return place(parent, make<Thumbnail>(size, frame), at, anchor, z);
}
