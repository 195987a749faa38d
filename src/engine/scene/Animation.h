#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "engine/graphics/SpriteFrame.h"

namespace engine {

// A series of pictures with the time that each is shown.
class Animation : public Object {
public:
    struct Frame {
        Ref<SpriteFrame> picture;  // null: keeps the previous picture for this time
        float seconds;
    };
    bool init() { return true; }
    bool init(std::vector<Ref<SpriteFrame>> pictures, float secondsEach);
    void addFrame(Ref<SpriteFrame> picture, float seconds)
    {
        frames_.push_back({std::move(picture), seconds});
    }
    const std::vector<Frame>& frames() const { return frames_; }
    float duration() const;

private:
    std::vector<Frame> frames_;
};

class AnimationCache {
public:
    static AnimationCache& shared();
    Animation* get(const std::string& name) const;
    void add(const std::string& name, Ref<Animation> animation) { animations_[name] = std::move(animation); }
    void remove(const std::string& name) { animations_.erase(name); }
    void purge() { animations_.clear(); }

private:
    std::unordered_map<std::string, Ref<Animation>> animations_;
};

}  // namespace engine
