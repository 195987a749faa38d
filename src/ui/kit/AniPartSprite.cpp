/*
 * Makes animated parts from a sprite frame, given directly or looked up by name in the shared
 * cache.
 */
#include "ui/kit/AniPartSprite.h"

Ref<AniPartSprite> AniPartSprite::AnispriteWithSpriteFrame(Ref<SpriteFrame> frame)
{
    return make<AniPartSprite>(std::move(frame));
}

Ref<AniPartSprite> AniPartSprite::AnispriteWithSpriteFrameName(const std::string& name)
{
    return AnispriteWithSpriteFrame(SpriteFrameCache::shared().get(name));
}
