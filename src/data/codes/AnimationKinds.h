#pragma once

// How a placed object is animated: the "kind" that the animation table gives for its picture.
namespace AnimationKind {
inline constexpr int kNone = -1;                          // the table has no row for the picture
inline constexpr int kOwnParts = 1, kOtherOwnParts = 91;  // parts that always move
inline constexpr int kWorking = 7;                        // parts that move only while the object produces
inline constexpr int kBalloon = 8;                        // a balloon that floats up and down over its shadow
inline constexpr int kGroup = 9;                          // parts that always move, also on a factory

constexpr bool hasOwnParts(int kind)
{
    return kind == 0 || kind == kOwnParts || kind == kGroup || kind == 11 || kind == kOtherOwnParts;
}
constexpr bool hasFactoryParts(int kind)
{
    return kind >= 3 && kind <= 6;
}  // their frames lie in the sprite sheet that all factories share
// The plain picture lacks the moving parts; a second one, "N_Shop", shows the whole object.
constexpr bool hasShopPicture(int kind)
{
    return kind == kOwnParts || kind == kWorking || kind == kGroup || kind == kOtherOwnParts;
}
}  // namespace AnimationKind
