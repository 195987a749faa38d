/*
 * Fills animations with equally timed pictures, adds up their lengths and looks up shared
 * animations by name.
 */
#include "engine/scene/Animation.h"

#include "engine/core/Single.h"

namespace engine {

bool Animation::init(std::vector<Ref<SpriteFrame>> pictures, float secondsEach)
{
    for (auto& picture : pictures) addFrame(std::move(picture), secondsEach);
    return true;
}

float Animation::duration() const
{
    float all = 0;
    for (auto& frame : frames_) all += frame.seconds;
    return all;
}

AnimationCache& AnimationCache::shared() { return *single<AnimationCache>(); }

// Null for an unknown name. The cache keeps its own reference, so a caller that needs the
// animation beyond remove() or purge() must hold one too.
Animation* AnimationCache::get(const std::string& name) const
{
    auto found = animations_.find(name);
    return found == animations_.end() ? nullptr : found->second.get();
}

}  // namespace engine
