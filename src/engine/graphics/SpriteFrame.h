#pragma once

#include <set>
#include <string>
#include <unordered_map>

#include "engine/core/Containers.h"
#include "engine/graphics/Texture.h"

namespace engine {

// A rectangle of a texture, in layout units from its top left.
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

// Sprite frames by name. They come from sheets: a ".plist" file beside a ".png" of the same name. The
// property list's dictionary "frames" holds, for each name, a dictionary with the key "frame": the rectangle
// as "{{x,y},{width,height}}", counted from the picture's top left.
class SpriteFrameCache {
public:
    static SpriteFrameCache& shared();
    // Adding a sheet again is allowed; false when a file is missing or broken.
    bool addSheet(const std::string& plist);
    // Adds the frames of a property list that is already parsed.
    bool addFrames(const Dictionary* sheet, const std::string& picture);
    void add(const std::string& name, Ref<SpriteFrame> frame) { frames_[name] = std::move(frame); }
    SpriteFrame* get(const std::string& name) const;
    void removeUnused();
    void purge();

private:
    std::unordered_map<std::string, Ref<SpriteFrame>> frames_;
    std::set<std::string> sheets_;
};

}  // namespace engine
