#pragma once

#include <array>

#include "data/Prelude.h"
#include "engine/scene/Animation.h"

// The direction in which a villager walks, or what else the villager does. Each value has its own animation.
// The numbers of the four directions are those of the town's map.
enum class Villager_Direction { Standing, DownLeft, UpRight, UpLeft, DownRight, Held, Caught };

using VILLAGER_TYPE = int;
namespace VillagerType {
// The frames of these types follow the walk cycle.
inline constexpr VILLAGER_TYPE kAlwaysStepping = 1, kStepping = 2;
inline constexpr VILLAGER_TYPE kCatchable = 3;
}  // namespace VillagerType

// The frames of a villager in one outfit: "Villager_ID.plist" beside "Villager_ID.png".
class VillagerSheet {
public:
    explicit VillagerSheet(const std::string& pictureId);
    explicit operator bool() const { return bool(firstFrame(Villager_Direction::Standing)); }

    VILLAGER_TYPE type() const { return type_; }
    int shadow() const { return shadow_; }  // the number of the shadow's picture
    // Both are null when the sheet has no frames for the direction.
    SpriteFrame* firstFrame(Villager_Direction direction) const { return poses_[size_t(direction)].first; }
    Animation* animation(Villager_Direction direction) const { return poses_[size_t(direction)].animation; }

private:
    SpriteFrame* frame(const std::string& key, int number) const;
    Ref<Animation> loop(const std::string& key, int count, float seconds) const;
    Ref<Animation> caught(int count) const;

    struct Pose {
        Ref<SpriteFrame> first;
        Ref<Animation> animation;
    };
    std::array<Pose, 7> poses_;
    std::string pictureId_;
    VILLAGER_TYPE type_ = 0;
    int shadow_ = 0;
};
