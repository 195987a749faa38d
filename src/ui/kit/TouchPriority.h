#pragma once

// Touch priorities. The handler with the lowest number gets a touch first; at equal priority that of the
// window in front, then the handler added last.
namespace TouchPriority {
inline constexpr int kGuide = -228;
inline constexpr int kBeforeWindows = -129;
inline constexpr int kWindow = -128;      // for windows, their menus and lists
inline constexpr int kBehindMenus = -10;  // for lists that extend behind buttons
}  // namespace TouchPriority
