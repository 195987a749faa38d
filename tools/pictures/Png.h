#pragma once

#include <cairo/cairo.h>

#include <string>

namespace art {

// Writes a PNG with the text chunk "Density", which tells the game how many pixels make a layout unit.
bool writePng(cairo_surface_t* surface, int density, const std::string& path);

}  // namespace art
