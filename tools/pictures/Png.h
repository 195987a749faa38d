#pragma once

#include <cairo/cairo.h>

#include <string>

namespace art {

// With the text part "Density", from which the game learns how many pixels make a layout unit.
bool writePng(cairo_surface_t* surface, int density, const std::string& path);

}  // namespace art
