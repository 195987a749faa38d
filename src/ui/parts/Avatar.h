#pragma once

#include "ui/kit/Kit.h"

class ResourceDownLoadThumImage;

inline constexpr const char* kNoPhoto = "social_thumb_none@2x.png";

// A player's picture: a placeholder until it has come, in the placeholder's size afterwards.
class Avatar : public Sprite {
public:
    Avatar();
    ~Avatar() override;
    using Sprite::init;
    bool init() override { return init(kNoPhoto); }
    bool init(const std::string& placeholder);  // a picture's name

    // An address without ".jpg" leaves the placeholder. `queue`: who else waits with it.
    void load(const std::string& url, THUM_IMAGE_TYPE queue = 0);
    void loadAny(const std::string& url, THUM_IMAGE_TYPE queue = 0);  // whatever its ending
    void reload(const std::string& url) { fetch(url, 0, false); }     // also when it is in the cache
    void stop();                                                      // nothing more is waited for

    const std::string& shownFile() const { return shownFile_; }  // in the cache; empty for the placeholder
    void setArrived(Call<Sprite*> call) { arrived_ = std::move(call); }  // gets null when none has come

private:
    void fetch(const std::string& url, THUM_IMAGE_TYPE queue, bool useCache);
    void check();

    Ref<ResourceDownLoadThumImage> download_;
    std::string shownFile_;
    Call<Sprite*> arrived_;
};

// The picture alone, scaled to this size and on its way. Never null.
Avatar* addAvatar(Node* parent, const std::string& url, Size size, Spot at, Point anchor = Anchor::kTopLeft,
                  int z = 0);

// A player's picture on black, under a frame. Marks are placed on it like on any node:
//
//     auto* face = addThumbnail(row, {86, 86}, "diary_guest_thumbUp@2x.png", {0, 0});
//     place(face, "friends_item_vip@2x.png", {4, 4}, Anchor::kBottomLeft);
//     face->load(entry->text("fpic"));  // in a list: once the cell is in sight
class Thumbnail : public Node {
public:
    using Node::init;
    // The frame keeps its own size and lies at the lower left corner. "": none.
    bool init(Size size, const std::string& frame, Ref<Avatar> picture = make<Avatar>());
    void load(const std::string& url) { picture_->load(url); }

private:
    Ref<Avatar> picture_;
};
Thumbnail* addThumbnail(Node* parent, Size size, const std::string& frame, Spot at,
                        Point anchor = Anchor::kBottomLeft, int z = 0);
