#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/Label.h"

namespace engine {

class Font;

// One line of a text, ready to be drawn: its glyphs with their distances from the start of the line.
struct TextLine {
    struct Glyph {
        Font* font;
        unsigned index;
        float x, y;
    };
    std::vector<Glyph> glyphs;
    float width = 0;
};

// Breaks a text into lines at its line ends and at the width of its box.
std::vector<TextLine> breakLines(const std::string& text, const TextStyle& style);
// The number of lines, without placing glyphs: much faster than breakLines.
size_t countLines(const std::string& text, const TextStyle& style);
float heightOf(size_t lines, const TextStyle& style);

// The coverage of each pixel by a text, 0 to 255, rows from the top. `left` and `top` count from the upper
// left corner of the text's box; they are negative where glyphs extend beyond the box.
struct Ink {
    int left = 0, top = 0, width = 0, height = 0;
    std::vector<uint8_t> coverage;
};
Ink inkOf(const std::vector<TextLine>& lines, const TextStyle& style, float boxWidth, float density = 1);

}  // namespace engine
