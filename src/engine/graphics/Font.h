#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/Label.h"

namespace engine {

class Font;

// A line of a text, ready to be drawn: its glyphs, each at its distance from the line's start.
struct TextLine {
    struct Glyph {
        Font* font;
        unsigned index;
        float x, y;
    };
    std::vector<Glyph> glyphs;
    float width = 0;
};

// The text broken at its line ends and where the box ends.
std::vector<TextLine> breakLines(const std::string& text, const TextStyle& style);
size_t countLines(const std::string& text, const TextStyle& style);  // much faster: no glyphs are set
float heightOf(size_t lines, const TextStyle& style);

// How far each pixel is covered by the text, 0 to 255, rows from the top. Left and top count from the upper
// left corner of the text's box, and are negative where glyphs stick out of it.
struct Ink {
    int left = 0, top = 0, width = 0, height = 0;
    std::vector<uint8_t> coverage;
};
Ink inkOf(const std::vector<TextLine>& lines, const TextStyle& style, float boxWidth, float density = 1);

}  // namespace engine
