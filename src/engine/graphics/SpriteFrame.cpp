/*
 * Turns sprite sheets into named rectangles of a shared picture. addSheet reads the property list,
 * then addFrames gets the picture from TextureCache and stores a frame for each readable
 * rectangle. A frame holds a reference to its texture, so clear unused frames here before calling
 * TextureCache::removeUnused, or their textures still count as shown.
 */
#include "engine/graphics/SpriteFrame.h"

#include <cstdio>

#include "engine/core/Containers.h"
#include "engine/core/Log.h"
#include "engine/core/Single.h"
#include "engine/io/Files.h"

namespace engine {

namespace {

// Parses "{{x, y}, {width, height}}".
std::optional<Rect> parseRect(const std::string& text)
{
    float x, y, width, height;
    // A blank in the format matches any amount of white space, even none, so "{{2,2},{30,40}}" is
    // read too.
    if (std::sscanf(text.c_str(), " { { %f , %f } , { %f , %f } }", &x, &y, &width, &height) != 4) return {};
    return Rect(x, y, width, height);
}

}  // namespace

bool SpriteFrame::init(Ref<Texture> texture, Rect part, std::string name)
{
    texture_ = std::move(texture);
    part_ = part;
    name_ = std::move(name);
    return bool(texture_);
}

SpriteFrameCache& SpriteFrameCache::shared() { return *single<SpriteFrameCache>(); }

bool SpriteFrameCache::addSheet(const std::string& plist)
{
    if (sheets_.count(plist)) return true;
    auto sheet = readDictionary(plist);
    if (!addFrames(sheet, plist.substr(0, plist.rfind('.')) + ".png")) return false;
    // Recorded only after success, so that a failed sheet is tried again.
    sheets_.insert(plist);
    return true;
}

bool SpriteFrameCache::addFrames(const Dictionary* sheet, const std::string& picture)
{
    Dictionary* frames = sheet ? sheet->dictionary("frames") : nullptr;
    if (sheet && !frames) logLine("the sheet of %s holds no frames", picture);
    if (!frames) return false;
    auto texture = TextureCache::shared().add(picture);
    if (!texture) return false;
    // An unreadable entry is skipped without failing the sheet. A name that is already known gets
    // the new frame.
    for (const auto& [name, value] : *frames) {
        auto* frame = as<Dictionary>(value);
        auto part = frame ? parseRect(frame->text("frame")) : std::nullopt;
        if (part)
            add(name, make<SpriteFrame>(texture, *part, name));
        else
            logLine("%s: no rectangle for %s", picture, name);
    }
    return true;
}

SpriteFrame* SpriteFrameCache::get(const std::string& name) const
{
    auto found = frames_.find(name);
    return found == frames_.end() ? nullptr : found->second.get();
}

void SpriteFrameCache::removeUnused()
{
    std::erase_if(frames_, [](const auto& entry) { return !entry.second->isShared(); });
    // Some frames of these sheets may be gone, so addSheet must read them again instead of
    // returning early.
    sheets_.clear();
}

void SpriteFrameCache::purge()
{
    frames_.clear();
    sheets_.clear();
}

}  // namespace engine
