#pragma once

#include "engine/scene/Sprite.h"

#include "data/Prelude.h"

class ResourceDownLoadThumImage;

// A player's picture: a placeholder until it has come, in the placeholder's size afterwards.
class Avatar : public Sprite {
public:
    Avatar();
    ~Avatar() override;
    using Sprite::init;
    bool init(const std::string& placeholder);  // a picture's name
    // An address without ".jpg" leaves the placeholder. `queue`: who else waits with it (THUM_IMAGE_TYPE).
    void load(const std::string& url, THUM_IMAGE_TYPE queue = 0);
    void stop();  // a list that is going: nothing more is waited for

private:
    void check();
    void show();

    Ref<ResourceDownLoadThumImage> download_;
};
