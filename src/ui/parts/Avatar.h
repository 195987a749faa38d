#pragma once

#include "ui/kit/Kit.h"

class ResourceDownLoadThumImage;

inline constexpr const char* kNoPhoto = "social_thumb_none@2x.png";

// A player's picture. It shows a placeholder until the picture has been downloaded, and keeps the
// placeholder's size.
class Avatar : public Sprite {
public:
    Avatar();
    ~Avatar() override;
    using Sprite::init;
    bool init() override { return init(kNoPhoto); }
    bool init(const std::string& placeholder);  // `placeholder` is the name of a picture file

    // Downloads and shows a picture. A URL without ".jpg" leaves the placeholder. `queue` is the download
    // queue.
    void load(const std::string& url, THUM_IMAGE_TYPE queue = 0);
    void loadAny(const std::string& url, THUM_IMAGE_TYPE queue = 0);  // like load(), for any file extension
    // Downloads the picture even if it is in the cache.
    void reload(const std::string& url) { fetch(url, 0, false); }
    void stop();  // cancels waiting for the download

    // Path in the cache; empty while the placeholder is shown.
    const std::string& shownFile() const { return shownFile_; }
    // Called after the download, with null if it failed.
    void setArrived(Call<Sprite*> call) { arrived_ = std::move(call); }

protected:
    // Fills the placeholder's area with the middle of the photo. What sticks out of its shape isn't shown.
    void showPhoto(Ref<Texture> photo);

private:
    void fetch(const std::string& url, THUM_IMAGE_TYPE queue, bool useCache);
    void check();

    Ref<ResourceDownLoadThumImage> download_;
    std::string shownFile_;
    Call<Sprite*> arrived_;
};

// Adds an avatar scaled to this size and starts the download. Never null.
Avatar* addAvatar(Node* parent, const std::string& url, Size size, Spot at, Point anchor = Anchor::kTopLeft,
                  int z = 0);

// A player's picture on a black background with a frame on top. Badges can be placed on it:
//
//     auto* face = addThumbnail(row, {86, 86}, "diary_guest_thumbUp@2x.png", {0, 0});
//     place(face, "friends_item_vip@2x.png", {4, 4}, Anchor::kBottomLeft);
//     face->load(entry->text("fpic"));  // in a list: when the cell becomes visible
class Thumbnail : public Node {
public:
    using Node::init;
    // The frame isn't scaled; it is aligned to the lower left corner. An empty `frame` adds none.
    bool init(Size size, const std::string& frame, Ref<Avatar> picture = make<Avatar>());
    void load(const std::string& url) { picture_->load(url); }

private:
    Ref<Avatar> picture_;
};
Thumbnail* addThumbnail(Node* parent, Size size, const std::string& frame, Spot at,
                        Point anchor = Anchor::kBottomLeft, int z = 0);
