/*
 * Loads sprite sheets into the shared frame cache and builds animations from them. Both loaders
 * set list_ only after the cache has taken the frames, so list_ also marks success. The animation
 * functions look frames up by name in that cache, not in list_, and return null when not even the
 * first frame is found.
 */
#include "town/icons/FrameSheet.h"

#include "data/store/DataManager.h"
#include "data/util/Util.h"
#include "engine/io/Files.h"

namespace {

constexpr float kUsualFrameRate = 12;

// Collects the frames up to the first one that is missing.
template <class DelayOf>
Ref<Animation> collect(const std::string& prefix, int count, DelayOf delayOf)
{
    auto animation = make<Animation>();
    // Names count from 1 with two digits: the prefix "Do" and i = 0 ask for "Do_01".
    for (int i = 0; i < count; ++i) {
        SpriteFrame* frame = SpriteFrameCache::shared().get(formatText("%s_%02d", prefix, i + 1));
        // So `count` may be too large, for instance when it counts a whole sheet that holds
        // several animations.
        if (!frame) break;
        animation->addFrame(frame, delayOf(i));
    }
    return animation->frames().empty() ? nullptr : animation;
}

}  // namespace

FrameSheet::FrameSheet(const std::string& name) : pictureFile_(dataManager()->getAssetFilePath(name, "png"))
{
    std::string file = dataManager()->getAssetFilePath(name, "plist");
    if (dataManager()->isExistAssetFile(file) && SpriteFrameCache::shared().addSheet(file))
        list_ = readDictionary(file);
}

FrameSheet FrameSheet::encrypted(const std::string& name)
{
    FrameSheet sheet;
    sheet.pictureFile_ = dataManager()->getAssetFilePath(name, "png");
    auto list = Util::DoloadArrayContentFromFileDicArray(dataManager()->getAssetFilePath(name, "thd"));
    if (SpriteFrameCache::shared().addFrames(list, sheet.pictureFile_)) sheet.list_ = list;
    return sheet;
}

int FrameSheet::count(std::string_view part) const
{
    Dictionary* frames = list_ ? list_->dictionary("frames") : nullptr;
    if (!frames) return 0;
    return int(std::ranges::count_if(*frames, [&](auto& frame) { return contains(frame.key, part); }));
}

Ref<Animation> FrameSheet::animation(const std::string& prefix, int count, float delay) const
{
    return collect(prefix, count, [delay](int) { return delay; });
}

Ref<Animation> FrameSheet::atFrameRate(const std::string& prefix, int count) const
{
    float rate = list_ ? list_->real("framerate") : 0;
    // A rate that isn't positive falls back to 12 frames a second, about 0.083 seconds each, which
    // also avoids a division by zero.
    return animation(prefix, count, 1 / (rate > 0 ? rate : kUsualFrameRate));
}

Ref<Animation> FrameSheet::atOwnDelays(const std::string& prefix, int count) const
{
    Array* delays = list_ ? list_->array("framedelay") : nullptr;
    if (!delays) return atFrameRate(prefix, count);
    return collect(prefix, count, [delays](int i) {
        float delay = toFloat(delays->textAt(i));
        // A delay that isn't positive becomes 1/12 second, whatever frame rate the sheet names.
        return delay > 0 ? delay : 1 / kUsualFrameRate;
    });
}
