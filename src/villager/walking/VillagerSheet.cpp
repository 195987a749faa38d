/*
 * Loads a villager's picture sheet and prepares a first frame and an animation for each pose. The
 * constructor does all the work, and the accessors then only read `poses_`. Looping animations are
 * shared through the animation cache, while the one for a caught villager is built anew for each
 * sheet.
 */
#include "villager/walking/VillagerSheet.h"

#include "engine/io/Files.h"
#include "ui/kit/Kit.h"

namespace {

// Both downward directions share the frames of W and both upward ones those of N.
constexpr const char* kKeys[] = {"F", "W", "N", "N", "W", "H", "K"};  // in the order of Villager_Direction
constexpr int kWalkCycle[] = {1, 2, 3, 5, 1, 2, 4, 5};
constexpr int kAllFrames = -1, kMostFrames = 100;

// After the last picture, the animation of a caught villager alternates between the last two.
constexpr int kCaughtPictures = 36;
// `lastStep` is inclusive: steps 1 to 17 last 0.02 seconds each and step 18 lasts 0.06. Steps
// after 46 are never shown.
constexpr struct {
    int lastStep;
    float seconds;
} kCaughtPace[] = {{17, 0.02f}, {18, 0.06f}, {24, 0.02f}, {25, 0.04f}, {27, 0.02f},
                   {28, 0.06f}, {31, 0.04f}, {34, 0.02f}, {46, 0.1f}};

std::string entryOf(const Dictionary* list, const char* group, const char* key)
{
    const Dictionary* entries = list->dictionary(group);
    return entries ? entries->text(key) : "";
}

}  // namespace

VillagerSheet::VillagerSheet(const std::string& pictureId) : pictureId_(pictureId)
{
    std::string file = pictureFile(formatText("Villager_%s.plist", pictureId));
    Ref<Dictionary> list = SpriteFrameCache::shared().addSheet(file) ? readDictionary(file) : nullptr;
    // Without a sheet all poses stay null, and the object converts to false.
    if (!list) return;
    // Must be read before the loop, since the type decides on the walk cycle and on the caught
    // pose.
    type_ = toInt(entryOf(list, "vilType", "Type"));
    shadow_ = list->integer("Shadow");
    for (size_t i = 0; i < poses_.size(); ++i) {
        const char* key = kKeys[i];
        int count = toInt(entryOf(list, "totalFrame", key));
        if (Villager_Direction(i) != Villager_Direction::Caught)
            poses_[i] = {frame(key, 1), loop(key, count, 2 * toFloat(entryOf(list, "frameRate", key)))};
        else if (type_ == VillagerType::kCatchable)
            poses_[i] = {frame(key, 1), caught(count)};
    }
}

SpriteFrame* VillagerSheet::frame(const std::string& key, int number) const
{
    return SpriteFrameCache::shared().get(formatText("%s_%s_%02d", pictureId_, key, number));
}

// An animation of the frames up to the first one that is missing.
Ref<Animation> VillagerSheet::loop(const std::string& key, int count, float seconds) const
{
    if (Animation* known = AnimationCache::shared().get(pictureId_ + key)) return known;
    if (count == kAllFrames) count = kMostFrames;
    bool steps = (type_ == VillagerType::kAlwaysStepping && (key == "W" || key == "F")) ||
                 (type_ == VillagerType::kStepping && key == "W");
    // With a count of 6 the cycle shows frames 1, 2, 3, 5, 1, 2. With 4 or fewer the frames run in
    // plain order.
    bool cycles = steps && count > 4;
    if (cycles) count = std::min(count, int(std::size(kWalkCycle)));

    auto animation = make<Animation>();
    for (int i = 0; i < count; ++i) {
        SpriteFrame* picture = frame(key, cycles ? kWalkCycle[i] : i + 1);
        if (!picture) break;
        animation->addFrame(picture, seconds);
    }
    if (animation->frames().empty()) return nullptr;
    AnimationCache::shared().add(pictureId_ + key, animation);
    return animation;
}

Ref<Animation> VillagerSheet::caught(int count) const
{
    auto animation = make<Animation>();
    int step = 1;
    for (auto [lastStep, seconds] : kCaughtPace) {
        // With a count of 40, steps 37 to 40 show pictures 35, 36, 35, 36.
        for (; step <= std::min(lastStep, count); ++step)
            animation->addFrame(frame("K", step <= kCaughtPictures ? step : kCaughtPictures - step % 2),
                                seconds);
    }
    return animation->frames().empty() ? nullptr : animation;
}
