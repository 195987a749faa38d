#pragma once

#include "data/Prelude.h"
#include "engine/scene/Sprite.h"

// An animated part of a town object or a villager. It stores its position on the body.
class AniPartSprite : public Sprite {
public:
    using Sprite::init;
    static Ref<AniPartSprite> AnispriteWithSpriteFrame(Ref<SpriteFrame> frame);
    static Ref<AniPartSprite> AnispriteWithSpriteFrameName(const std::string& name);

    Point offset;
};
