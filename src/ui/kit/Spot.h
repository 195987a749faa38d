#pragma once

#include "data/Prelude.h"

namespace Anchor {
inline constexpr Point kTopLeft{0, 1}, kTop{0.5f, 1}, kTopRight{1, 1};
inline constexpr Point kLeft{0, 0.5f}, kMiddle{0.5f, 0.5f}, kRight{1, 0.5f};
inline constexpr Point kBottomLeft{0, 0}, kBottom{0.5f, 0}, kBottomRight{1, 0};
}  // namespace Anchor

// A position on a node: {x, y} from its lower left corner, or an offset from another anchor point.
struct Spot {
    constexpr Spot(float x, float y) : offset{x, y} {}
    constexpr Spot(Point offset) : offset(offset) {}
    constexpr Spot(Point corner, Point offset) : corner(corner), offset(offset) {}
    Point on(const Node* node) const;

    Point corner = Anchor::kBottomLeft, offset;
};
constexpr Spot fromTop(float right, float down) { return {Anchor::kTopLeft, {right, -down}}; }
constexpr Spot fromTopRight(float left, float down) { return {Anchor::kTopRight, {-left, -down}}; }
constexpr Spot fromBottomRight(float left, float up) { return {Anchor::kBottomRight, {-left, up}}; }
constexpr Spot fromMiddle(float right, float up) { return {Anchor::kMiddle, {right, up}}; }
