#pragma once

// Who is asked for a touch: the lowest number first, and among equals the one that entered the scene last.
namespace TouchPriority {
inline constexpr int kGuide = -228;
inline constexpr int kBeforeWindows = -129;
inline constexpr int kWindow = -128;      // also their menus and lists
inline constexpr int kBehindMenus = -10;  // a list that reaches up behind buttons
}  // namespace TouchPriority
