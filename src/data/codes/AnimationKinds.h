#pragma once

// What moves on a placed object, as the animation table says for its picture.
namespace AnimationKind {
inline constexpr int kNone = -1;                          // the table has no row for it
inline constexpr int kOwnParts = 1, kOtherOwnParts = 91;  // both move all the time
inline constexpr int kWorking = 7;                        // own parts that move only while it produces
inline constexpr int kBalloon = 8;                        // bobs over a shadow
inline constexpr int kGroup = 9;                          // own parts, also on a factory

constexpr bool hasOwnParts(int kind)
{
    return kind == 0 || kind == kOwnParts || kind == kGroup || kind == 11 || kind == kOtherOwnParts;
}
constexpr bool hasFactoryParts(int kind)
{
    return kind >= 3 && kind <= 6;
}  // of the sheet that factories share
// The plain picture lacks the moving parts; a second one, "N_Shop", shows the whole object.
constexpr bool hasShopPicture(int kind)
{
    return kind == kOwnParts || kind == kWorking || kind == kGroup || kind == kOtherOwnParts;
}
}  // namespace AnimationKind
