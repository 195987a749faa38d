/*
 * Breaks texts into lines and draws them into one coverage map, using SDL_ttf. Text is first
 * decoded into characters, then grouped into runs that share a font, with fallback fonts filling
 * in for missing glyphs. breakLines measures with the same runs that inkOf draws, so lines passed
 * from one to the other need the same style. Opened fonts stay in a static map that both share
 * without a lock.
 */
#include "engine/Font.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <map>
#include <memory>

#include "engine/Files.h"
#include "engine/Log.h"

namespace engine {

namespace {

// Where the line that letters stand on lies, in parts of the font size from the line's top.
constexpr float kBaseline = 0.84f;

// What one font lacks is taken from the next.
const char* const kFonts[] = {"SourceHanSansK-Bold.otf", "NotoSansThai-Bold.ttf"};

struct FontClose {
    void operator()(TTF_Font* font) const { TTF_CloseFont(font); }
};
using OpenFont = std::unique_ptr<TTF_Font, FontClose>;

OpenFont open(const std::string& file, int size)
{
    // The library is started once, with the first font. If that fails, this and all later calls
    // return no font.
    static const bool ready = TTF_Init() == 0;
    const std::string path = Files::shared().fullPath(file);
    OpenFont font(ready && !path.empty() ? TTF_OpenFont(path.c_str(), size) : nullptr);
    if (!font) {
        log("no font %s", file);
        return font;
    }
    // A collection holds one face for each region; the Korean one is the face that the layouts were made
    // with.
    const long faces = TTF_FontFaces(font.get());
    // A file with a single face skips this loop. If no family name contains "KR", the face opened
    // above is kept.
    for (long i = 0; i < faces && faces > 1; ++i) {
        OpenFont face(TTF_OpenFontIndex(path.c_str(), size, i));
        const char* name = face ? TTF_FontFaceFamilyName(face.get()) : nullptr;
        if (name && std::strstr(name, "KR")) {
            font = std::move(face);
            break;
        }
    }
    return font;
}

TTF_Font* fontOf(const std::string& file, int size)
{
    static std::map<std::pair<std::string, int>, OpenFont> fonts;
    auto [entry, fresh] = fonts.try_emplace({file, size});
    // A font that failed to open is kept as a null entry, so it is neither tried nor logged again.
    // The map owns the fonts; callers must not close the pointer.
    if (fresh) entry->second = open(file, size);
    return entry->second.get();
}

// Sizes are rounded to whole pixels and kept between 1 and 500, so 0.2 still gives 1.
int pixelSize(const TextStyle& style) { return std::clamp(int(std::lround(style.size)), 1, 500); }

struct Character {
    uint32_t code;
    std::string bytes;
};

// Signs without a shape and bytes that are no UTF-8 are left out.
std::vector<Character> charactersOf(const std::string& text)
{
    std::vector<Character> characters;
    for (size_t i = 0; i < text.size();) {
        const auto lead = static_cast<unsigned char>(text[i]);
        // The first byte tells the length. 0 marks bytes that can't begin a character:
        // continuation bytes and 0xC0 and 0xC1.
        const size_t length = lead < 0x80 ? 1 : lead >= 0xF0 ? 4 : lead >= 0xE0 ? 3 : lead >= 0xC2 ? 2 : 0;
        // The shift leaves the payload bits of the first byte. For C3 A9, 0xC3 & 0x1F is 3, and 3
        // << 6 | 0x29 gives 0xE9, "é".
        uint32_t code = length == 1 ? lead : lead & (0x7F >> length);
        // The length is checked before the following bytes are read, which keeps the loop below
        // inside the text.
        bool whole = length > 0 && i + length <= text.size() && lead < 0xF5;
        for (size_t k = 1; whole && k < length; ++k) {
            const auto next = static_cast<unsigned char>(text[i + k]);
            whole = (next & 0xC0) == 0x80;
            code = code << 6 | (next & 0x3F);
        }
        if (whole && (code >= 0x20 || code == '\n')) characters.push_back({code, text.substr(i, length)});
        // After a broken sequence just one byte is skipped, so a good character right behind it is
        // still found.
        i += whole ? length : 1;
    }
    return characters;
}

// A stretch of text in one font.
struct Run {
    TTF_Font* font;
    std::string text;
};

std::vector<Run> runsOf(const std::string& text, const TextStyle& style)
{
    const int size = pixelSize(style);
    TTF_Font* const wanted = fontOf(style.font, size);
    std::vector<Run> runs;
    for (const Character& character : charactersOf(text)) {
        TTF_Font* font = wanted;
        for (const char* other : kFonts) {
            // The wanted font comes first and stays if it has the glyph. If no font has it, the
            // wanted one is used anyway and draws its sign for a missing glyph. A character is
            // dropped only if no font could be opened.
            if (font && TTF_GlyphIsProvided32(font, character.code)) break;
            TTF_Font* candidate = other == style.font ? nullptr : fontOf(other, size);
            if (candidate && (!font || TTF_GlyphIsProvided32(candidate, character.code))) font = candidate;
        }
        if (!font) continue;
        // Neighbors in the same font are joined, so they are measured and drawn in one call.
        if (runs.empty() || runs.back().font != font) runs.push_back({font, {}});
        runs.back().text += character.bytes;
    }
    return runs;
}

float widthOf(const std::string& line, const TextStyle& style)
{
    float width = 0;
    for (const Run& run : runsOf(line, style)) {
        int length = 0;
        TTF_SizeUTF8(run.font, run.text.c_str(), &length, nullptr);
        width += float(length);
    }
    return width;
}

bool isBlank(uint32_t c) { return c == ' ' || c == 0x3000; }

bool isThai(uint32_t c) { return c >= 0x0E00 && c < 0x0E80; }

// Chinese signs and Japanese ones: a line may end after each.
bool isIdeograph(uint32_t c)
{
    // The gap from 0x3130 to 0x318F leaves out Korean letters, whose words stay whole.
    return (c >= 0x2E80 && c < 0xA4D0 && !(c >= 0x3130 && c < 0x3190)) || (c >= 0xF900 && c < 0xFB00) ||
           (c >= 0xFF00 && c < 0xFFA0) || (c >= 0x20000 && c < 0x40000);
}

bool isOneOf(uint32_t c, const char32_t* signs)
{
    for (; *signs; ++signs) {
        if (c == *signs) return true;
    }
    return false;
}

// Whether a line may end between two characters. Korean and Latin words stay whole.
bool mayBreak(uint32_t before, uint32_t after)
{
    // The order of the tests matters. A blank stays with the line before it, and the rules for
    // punctuation come ahead of the one for ideographs, so a line doesn't begin with "。" or end
    // with "「".
    if (isBlank(after)) return false;
    if (isBlank(before)) return true;
    if (isOneOf(after,
                U"、。，．,.!?！？：；:;）」』】〕〉》)]}"
                U"”’…‥ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々〜～%％"))
        return false;
    if (isOneOf(before, U"（「『【〔〈《([{“‘")) return false;
    if (isThai(before) && isThai(after)) {
        // Thai has no blanks between words, so breaks are allowed between syllable-like groups.
        // Vowels and marks that follow or sit on a consonant stay with it, and the vowels 0x0E40
        // to 0x0E44 stay with the consonant after them.
        const bool belongsToBefore =
            isOneOf(after, U"ะาำๅๆฯ") || (after >= 0x0E31 && after <= 0x0E3A) || after >= 0x0E47;
        const bool opens = before >= 0x0E40 && before <= 0x0E44;
        return !belongsToBefore && !opens;
    }
    return isIdeograph(before) || isIdeograph(after);
}

}  // namespace

std::vector<TextLine> breakLines(const std::string& text, const TextStyle& style)
{
    // "\r\n" must be replaced first, or it would count as two line ends.
    const std::string unified = replaceAll(replaceAll(text, "\r\n", "\n"), "\r", "\n");
    const std::vector<Character> characters = charactersOf(unified);
    const int size = pixelSize(style);

    std::vector<TextLine> lines;
    auto end = [&](size_t from, size_t to) {
        std::string line;
        for (size_t i = from; i < to; ++i) line += characters[i].bytes;
        lines.push_back({line, widthOf(line, style)});
    };
    // start is the first character of the current line and breakAt the latest place where it may
    // end. When both are equal, no such place was found yet.
    size_t start = 0, breakAt = 0;
    float width = 0;
    auto advanceOf = [&](const Character& character) {
        const auto runs = runsOf(character.bytes, style);
        // Half the font size stands in when no font is at hand or the metrics fail.
        int advance = size / 2;
        if (!runs.empty())
            TTF_GlyphMetrics32(runs[0].font, character.code, nullptr, nullptr, nullptr, nullptr, &advance);
        return float(advance);
    };
    for (size_t i = 0; i < characters.size(); ++i) {
        const uint32_t code = characters[i].code;
        if (code == '\n') {
            end(start, i);
            start = breakAt = i + 1;
            width = 0;
            continue;
        }
        // Without a box width, lines end at line breaks alone.
        if (style.box.width <= 0) continue;
        if (i > start && mayBreak(characters[i - 1].code, code)) breakAt = i;
        width += advanceOf(characters[i]);
        // The first character of a line stays even if it is too wide, so that no line is cut
        // empty. Blanks may stick out past the edge.
        if (width <= style.box.width || i == start || isBlank(code)) continue;
        // With a box of 100 and characters 20 wide, "abc def" overflows at "e" with 120. The break
        // lies before "d", the blank is trimmed, and "abc" becomes a line. A word with no break is
        // cut before the character that overflows.
        const size_t next = breakAt > start ? breakAt : i;
        size_t last = next;
        while (last > start && isBlank(characters[last - 1].code)) --last;
        end(start, last);
        start = breakAt = next;
        width = 0;
        // The characters from the break up to the current one already belong to the new line, so
        // their widths are added again: "d" and "e" give 40.
        for (size_t k = start; k <= i; ++k) width += advanceOf(characters[k]);
    }
    // This adds the last line, even an empty one: an empty text gives one line, and a final line
    // break gives an empty line after it.
    end(start, characters.size());
    return lines;
}

Ink inkOf(const std::vector<TextLine>& lines, const TextStyle& style, float boxWidth)
{
    struct Piece {
        std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> surface;
        int x, y;
    };
    std::vector<Piece> pieces;
    for (size_t i = 0; i < lines.size(); ++i) {
        // Lines are one font size apart. In size 20 the second line's baseline is at 1.84 × 20 =
        // 36.8, rounded to 37.
        const int baseline = int(std::lround((float(i) + kBaseline) * style.size));
        // With 40 free, alignment values 0, 1 and 2 shift the line by 0, 20 and 40. A line wider
        // than the box gets a negative start, which the bounds below allow for.
        float x = (boxWidth - lines[i].width) * float(style.align) / 2;
        for (const Run& run : runsOf(lines[i].text, style)) {
            Piece piece{
                {TTF_RenderUTF8_Blended(run.font, run.text.c_str(), {255, 255, 255, 255}), SDL_FreeSurface},
                int(std::lround(x)),
                baseline - TTF_FontAscent(run.font)};
            if (!piece.surface) continue;
            x += float(piece.surface->w);
            pieces.push_back(std::move(piece));
        }
    }
    Ink ink;
    // Blank or undrawable text returns the default Ink, without coverage.
    if (pieces.empty()) return ink;
    int right = pieces[0].x, bottom = pieces[0].y;
    ink.left = right;
    ink.top = bottom;
    for (const Piece& piece : pieces) {
        // The bounds start at the first piece and grow over all of them, so left and top may be
        // negative. Pixels are later placed relative to that corner.
        ink.left = std::min(ink.left, piece.x);
        ink.top = std::min(ink.top, piece.y);
        right = std::max(right, piece.x + piece.surface->w);
        bottom = std::max(bottom, piece.y + piece.surface->h);
    }
    ink.width = right - ink.left;
    ink.height = bottom - ink.top;
    ink.coverage.assign(size_t(ink.width) * ink.height, 0);
    for (const Piece& piece : pieces) {
        for (int y = 0; y < piece.surface->h; ++y) {
            // Rows are stepped by pitch, as a surface may have padding at the end of a row.
            const auto* from = reinterpret_cast<const uint32_t*>(
                static_cast<const uint8_t*>(piece.surface->pixels) + size_t(y) * piece.surface->pitch);
            uint8_t* to = &ink.coverage[size_t(piece.y - ink.top + y) * ink.width + (piece.x - ink.left)];
            // The top byte of a pixel is its alpha. Where pieces overlap, the larger value wins,
            // so a transparent edge doesn't erase the neighboring glyph.
            for (int x = 0; x < piece.surface->w; ++x) to[x] = std::max(to[x], uint8_t(from[x] >> 24));
        }
    }
    return ink;
}

}  // namespace engine
