#pragma once

#include <set>
#include <string>
#include <unordered_map>

#include "engine/graphics/Texture.h"

namespace engine {

// A part of a picture: a rectangle in layout units, counted from the top left.
class SpriteFrame : public Object {
public:
    bool init(Ref<Texture> texture, Rect part, std::string name = {});
    Texture* texture() const { return texture_.get(); }
    Rect part() const { return part_; }
    const std::string& name() const { return name_; }

private:
    Ref<Texture> texture_;
    Rect part_;
    std::string name_;
};

// Frames by name, from sheets: a ".plist" beside a ".png" of the same name. Its dictionary "frames" holds,
// for each name, a dictionary with "frame", the rectangle as "{{x,y},{width,height}}" counted from the
// picture's top left.
class SpriteFrameCache {
public:
    static SpriteFrameCache& shared();
    bool addSheet(const std::string& plist);  // again: harmless; false when a file is missing or broken
    bool addFrames(const Dictionary* sheet, const std::string& picture);  // of a sheet that was read already
    void add(const std::string& name, Ref<SpriteFrame> frame) { frames_[name] = std::move(frame); }
    SpriteFrame* get(const std::string& name) const;
    void removeUnused();
    void purge();

private:
    std::unordered_map<std::string, Ref<SpriteFrame>> frames_;
    std::set<std::string> sheets_;
};

}  // namespace engine
