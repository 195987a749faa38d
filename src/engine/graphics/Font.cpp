#include "engine/graphics/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb.h>
#include <thai/thwbrk.h>
#include <thai/thwctype.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/io/Files.h"

namespace engine {

namespace {

// The fonts in the order in which a character is looked for. Letters are drawn smaller than the font size, so
// that their descenders, accents and tone marks fit into a line.
//
// Thai letters are low, but their vowels and tone marks are stacked above and below. Letters small enough for
// these marks to fit would be hard to read. So in Thai the marks may extend beyond a single line, and lines
// are further apart.
struct FontFile {
    const char* name;
    float letters;  // size of the letters, relative to the font size
    float pitch;    // distance between two lines, relative to the font size
};
constexpr FontFile kFonts[] = {{"SourceHanSansK-Bold.otf", 0.9f, 1},
                               {"NotoSansThai-Bold.ttf", 0.88f, 1.15f},
                               {"NotoSans-Bold.ttf", 0.9f, 1}};

float pitchOf(const TextStyle& style)
{
    auto file = std::ranges::find(kFonts, style.font, &FontFile::name);
    return file == std::end(kFonts) ? 1 : file->pitch;
}

// Distance of the baseline from the top of the line, relative to the font size.
constexpr float kBaseline = 0.81f;

struct Free {
    void operator()(hb_blob_t* blob) const { hb_blob_destroy(blob); }
    void operator()(hb_font_t* font) const { hb_font_destroy(font); }
    void operator()(hb_buffer_t* buffer) const { hb_buffer_destroy(buffer); }
    void operator()(FT_Face face) const { FT_Done_Face(face); }
    void operator()(ThBrk* dictionary) const { th_brk_delete(dictionary); }
};

struct Bitmap {
    int left, top, width, height;  // `top` is the distance from the baseline up to the bitmap's top
    std::vector<uint8_t> coverage;
};

}  // namespace

// One font file. Texts are measured in the font's own units, so their proportions are the same on every
// machine and at every size.
class Font {
public:
    // Null if there is no such font.
    static Font* named(const std::string& file);

    bool has(uint32_t code) const { return FT_Get_Char_Index(face_.get(), code) != 0; }
    float advance(uint32_t code, float size) const
    {
        hb_codepoint_t glyph = 0;
        hb_font_get_nominal_glyph(shaper_.get(), code, &glyph);
        return float(hb_font_get_glyph_h_advance(shaper_.get(), glyph)) * unit(size);
    }
    // Appends the glyphs of a text to a line.
    void set(const std::string& text, float size, TextLine& line);
    const Bitmap& bitmap(unsigned glyph, float size);

private:
    bool open(const std::string& path);
    float unit(float size) const { return size * letters_ / face_->units_per_EM; }

    std::unique_ptr<hb_blob_t, Free> file_;
    std::unique_ptr<FT_FaceRec_, Free> face_;
    std::unique_ptr<hb_font_t, Free> shaper_;
    std::unordered_map<uint64_t, Bitmap> bitmaps_;  // key: font size and glyph
    float letters_ = 0.9f;
};

Font* Font::named(const std::string& file)
{
    // Fonts stay open until the process ends, because opening one takes longer than drawing a window.
    static std::unordered_map<std::string, std::unique_ptr<Font>> fonts;
    auto [entry, unknown] = fonts.try_emplace(file);
    if (entry->second) return entry->second.get();
    auto font = std::make_unique<Font>();
    for (const FontFile& known : kFonts) {
        if (file == known.name) font->letters_ = known.letters;
    }
    if (font->open(Files::shared().fullPath(file)))
        entry->second = std::move(font);
    else if (unknown)
        logLine("no font %s", file);
    return entry->second.get();
}

bool Font::open(const std::string& path)
{
    static FT_Library const library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    file_.reset(hb_blob_create_from_file_or_fail(path.c_str()));
    if (!library || !file_) return false;
    unsigned length = 0;
    const auto* bytes = reinterpret_cast<const FT_Byte*>(hb_blob_get_data(file_.get(), &length));
    FT_Face opened = nullptr;
    if (FT_New_Memory_Face(library, bytes, length, 0, &opened) != 0) return false;
    face_.reset(opened);
    if (!FT_IS_SCALABLE(face_.get())) return false;
    hb_face_t* face = hb_face_create(file_.get(), 0);
    shaper_.reset(hb_font_create(face));
    hb_face_destroy(face);
    return true;
}

void Font::set(const std::string& text, float size, TextLine& line)
{
    constexpr size_t kMostBitmaps = 8192;
    // Safe here, as nobody holds a bitmap while glyphs are placed.
    if (bitmaps_.size() > kMostBitmaps) bitmaps_.clear();
    static const std::unique_ptr<hb_buffer_t, Free> buffer(hb_buffer_create());
    hb_buffer_reset(buffer.get());
    hb_buffer_add_utf8(buffer.get(), text.data(), int(text.size()), 0, -1);
    hb_buffer_guess_segment_properties(buffer.get());
    hb_buffer_set_direction(buffer.get(), HB_DIRECTION_LTR);
    hb_shape(shaper_.get(), buffer.get(), nullptr, 0);
    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer.get(), &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer.get(), &count);
    const float unit = this->unit(size);
    for (unsigned i = 0; i < count; ++i) {
        line.glyphs.push_back({this, glyphs[i].codepoint, line.width + float(places[i].x_offset) * unit,
                               float(places[i].y_offset) * unit});
        line.width += float(places[i].x_advance) * unit;
    }
}

const Bitmap& Font::bitmap(unsigned glyph, float size)
{
    const auto scale = FT_F26Dot6(std::lround(std::clamp(size * letters_, 1.0f, 1000.0f) * 64));
    auto [entry, fresh] = bitmaps_.try_emplace(uint64_t(scale) << 32 | glyph);
    Bitmap& bitmap = entry->second;
    if (!fresh) return bitmap;
    FT_Set_Char_Size(face_.get(), 0, scale, 72, 72);
    if (FT_Load_Glyph(face_.get(), glyph, FT_LOAD_RENDER | FT_LOAD_TARGET_LIGHT) != 0) return bitmap;
    const FT_GlyphSlot slot = face_->glyph;
    bitmap = {slot->bitmap_left, slot->bitmap_top, int(slot->bitmap.width), int(slot->bitmap.rows), {}};
    for (int y = 0; y < bitmap.height; ++y) {
        const uint8_t* row = slot->bitmap.buffer + ptrdiff_t(y) * slot->bitmap.pitch;
        bitmap.coverage.insert(bitmap.coverage.end(), row, row + bitmap.width);
    }
    return bitmap;
}

namespace {

Font* fontFor(uint32_t code, Font* own)
{
    if (own && own->has(code)) return own;
    Font* any = own;
    for (const FontFile& file : kFonts) {
        Font* other = Font::named(file.name);
        if (other && other->has(code)) return other;
        if (!any) any = other;
    }
    return any;
}

struct Character {
    uint32_t code;
    std::string_view bytes;
    Font* font;
};

// Leaves out control characters and invalid UTF-8. Each line end (LF, CR LF or CR) becomes one character.
std::vector<Character> charactersOf(std::string_view text, const std::string& font)
{
    Font* const own = Font::named(font);
    std::vector<Character> characters;
    characters.reserve(text.size());
    for (size_t i = 0; i < text.size();) {
        const auto lead = uint8_t(text[i]);
        const size_t length = lead < 0x80 ? 1 : lead >= 0xF0 ? 4 : lead >= 0xE0 ? 3 : 2;
        bool valid = lead < 0x80 || (lead >= 0xC2 && lead < 0xF5 && i + length <= text.size());
        uint32_t code = length == 1 ? lead : lead & (0x7F >> length);
        for (size_t k = 1; valid && k < length; ++k) {
            valid = (text[i + k] & 0xC0) == 0x80;
            code = code << 6 | (text[i + k] & 0x3F);
        }
        if (code == '\r') {
            if (i + 1 < text.size() && text[i + 1] == '\n') ++i;
            code = '\n';
        }
        if (valid && code == '\n')
            characters.push_back({code, {}, nullptr});
        else if (code == '\t')
            characters.push_back({' ', " ", fontFor(' ', own)});
        else if (valid && code >= 0x20 && !(code >= 0x7F && code < 0xA0))
            characters.push_back({code, text.substr(i, length), fontFor(code, own)});
        i += valid ? length : 1;
    }
    return characters;
}

TextLine lineOf(const Character* from, const Character* to, float size)
{
    TextLine line;
    std::string run;
    for (; from != to; ++from) {
        run += from->bytes;
        if (from + 1 != to && from[1].font == from->font) continue;
        if (from->font) from->font->set(run, size, line);
        run.clear();
    }
    // Rounded up to an even number, so that a centred text starts on a whole pixel and stays sharp.
    line.width = std::ceil(line.width / 2) * 2;
    return line;
}

bool isBlank(uint32_t c) { return c == ' ' || c == 0x3000; }

bool isThai(uint32_t c) { return c >= 0x0E00 && c < 0x0E80; }

// Chinese and Japanese characters: a line may break after each.
bool isIdeograph(uint32_t c)
{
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

// Whether a line may break between two characters. Korean and Latin words aren't broken.
bool mayBreak(uint32_t before, uint32_t after)
{
    if (isBlank(after)) return false;
    if (isBlank(before)) return true;
    if (isOneOf(after,
                U"、。，．,.!?！？：；:;）」』】〕〉》)]}"
                U"”’…‥ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々〜～%％"))
        return false;
    if (isOneOf(before, U"（「『【〔〈《([{“‘")) return false;
    return isIdeograph(before) || isIdeograph(after);
}

// Whether a character may stand on another line than the one before it, if a word is wider than the box. Thai
// vowels and tone marks stay with their consonant.
bool mayPart(uint32_t before, uint32_t after)
{
    return !th_wcisldvowel(before) && !th_wcisflvowel(after) && th_wcchlevel(after) == 0;
}

// Whether a line may break before each of the characters. Thai has no blanks between its words; libthai finds
// them in its dictionary, and without that only the blanks are left.
std::vector<bool> breaksOf(const std::vector<Character>& characters)
{
    std::vector<bool> breaks(characters.size());
    for (size_t i = 1; i < breaks.size(); ++i)
        breaks[i] = mayBreak(characters[i - 1].code, characters[i].code);
    if (std::ranges::none_of(characters, isThai, &Character::code)) return breaks;

    static const std::unique_ptr<ThBrk, Free> dictionary(th_brk_new(nullptr));
    std::vector<thwchar_t> text;
    for (auto& character : characters) text.push_back(thwchar_t(character.code));
    text.push_back(0);
    std::vector<int> words(text.size());
    words.resize(size_t(th_brk_wc_find_breaks(dictionary.get(), text.data(), words.data(), words.size())));
    for (size_t i = 1; i < breaks.size(); ++i) {
        if (isThai(text[i - 1]) || isThai(text[i])) breaks[i] = std::ranges::binary_search(words, int(i));
    }
    return breaks;
}

bool isHiragana(uint32_t c) { return c >= 0x3040 && c < 0x30A0; }
bool isKatakana(uint32_t c) { return c >= 0x30A0 && c < 0x3100; }

// Whether a Japanese phrase begins between two characters: mostly where the endings of one, in Hiragana, meet
// the next word.
bool beginsPhrase(uint32_t before, uint32_t after)
{
    if (isBlank(before) || isOneOf(before, U"、。！？：；」』）")) return true;
    if (isHiragana(after) || isOneOf(before, U"おご")) return false;
    return isHiragana(before) ||
           (isIdeograph(before) && isIdeograph(after) && isKatakana(before) != isKatakana(after));
}

struct Lines {
    std::vector<std::pair<size_t, size_t>>
        ends;  // of each line its first character, and the one past its last
    bool cutsWords = false;
};

Lines wrap(const std::vector<Character>& characters, const std::vector<bool>& breaks, const TextStyle& style)
{
    Lines lines;
    const size_t count = characters.size();
    const bool wraps = style.box.width > 0;
    auto advanceOf = [&](size_t i) {
        return characters[i].font ? characters[i].font->advance(characters[i].code, style.size) : 0;
    };

    // Breaks the line a word earlier if only a syllable or a short word would be left for the last line.
    auto withoutOrphan = [&](size_t start, size_t next) {
        constexpr size_t kShortest = 5;
        size_t end = next;
        while (end < count && end < next + kShortest && characters[end].code != '\n') ++end;
        if (end == next + kShortest) return next;
        size_t earlier = next - 1;
        while (earlier > start && !(breaks[earlier] && earlier + kShortest <= end)) --earlier;
        if (earlier - start < end - earlier) return next;
        float width = 0;
        for (size_t i = earlier; i < end; ++i) width += advanceOf(i);
        return width <= style.box.width ? earlier : next;
    };
    // Start of the line; last break between words; last break that cuts only a word.
    size_t start = 0, breakAt = 0, cutAt = 0;
    float width = 0;
    for (size_t i = 0; i < count; ++i) {
        const uint32_t code = characters[i].code;
        if (code == '\n') {
            lines.ends.emplace_back(start, i);
            start = breakAt = cutAt = i + 1;
            width = 0;
            continue;
        }
        if (!wraps) continue;
        if (i > start && breaks[i]) breakAt = i;
        if (i > start && mayPart(characters[i - 1].code, code)) cutAt = i;
        width += advanceOf(i);
        size_t next = breakAt > start ? breakAt : cutAt;
        if (width <= style.box.width || next == start || isBlank(code)) continue;
        if (next == breakAt)
            next = withoutOrphan(start, next);
        else
            lines.cutsWords = true;
        size_t end = next;
        while (end > start && isBlank(characters[end - 1].code)) --end;
        lines.ends.emplace_back(start, end);
        start = breakAt = cutAt = next;
        width = 0;
        for (size_t k = start; k <= i; ++k) width += advanceOf(k);
    }
    lines.ends.emplace_back(start, count);
    return lines;
}

// Calls `take` for each line, with pointers to its first character and past its last one.
template <class Take>
void forEachLine(const std::string& text, const TextStyle& style, Take take)
{
    const std::vector<Character> characters = charactersOf(text, style.font);
    const std::vector<bool> breaks =
        style.box.width > 0 ? breaksOf(characters) : std::vector<bool>(characters.size());
    Lines lines = wrap(characters, breaks, style);
    if (lines.ends.size() > 1 && std::ranges::any_of(characters, isHiragana, &Character::code)) {
        // Lines of whole phrases are easier to read, but they must not need more room.
        std::vector<bool> phrases = breaks;
        for (size_t i = 1; i < phrases.size(); ++i)
            phrases[i] = phrases[i] && beginsPhrase(characters[i - 1].code, characters[i].code);
        Lines whole = wrap(characters, phrases, style);
        if (!whole.cutsWords && whole.ends.size() <= lines.ends.size()) lines = std::move(whole);
    }
    for (auto [from, to] : lines.ends) take(characters.data() + from, characters.data() + to);
}

}  // namespace

std::vector<TextLine> breakLines(const std::string& text, const TextStyle& style)
{
    std::vector<TextLine> lines;
    forEachLine(text, style, [&](auto* from, auto* to) { lines.push_back(lineOf(from, to, style.size)); });
    return lines;
}

size_t countLines(const std::string& text, const TextStyle& style)
{
    size_t count = 0;
    forEachLine(text, style, [&](auto*, auto*) { ++count; });
    return count;
}

float heightOf(size_t lines, const TextStyle& style)
{
    return style.size * (1 + (float(lines) - 1) * pitchOf(style));
}

Ink inkOf(const std::vector<TextLine>& lines, const TextStyle& style, float boxWidth, float density)
{
    struct Piece {
        const Bitmap* bitmap;
        int x, y;
    };
    std::vector<Piece> pieces;
    int left = INT_MAX, top = INT_MAX, right = INT_MIN, bottom = INT_MIN;
    for (size_t i = 0; i < lines.size(); ++i) {
        const float x = (boxWidth - lines[i].width) * float(style.align) / 2;
        const float baseline = std::round((float(i) * pitchOf(style) + kBaseline) * style.size) * density;
        for (const TextLine::Glyph& glyph : lines[i].glyphs) {
            const Bitmap& bitmap = glyph.font->bitmap(glyph.index, style.size * density);
            if (bitmap.coverage.empty()) continue;
            const Piece piece{&bitmap, int(std::lround((x + glyph.x) * density)) + bitmap.left,
                              int(std::lround(baseline - glyph.y * density)) - bitmap.top};
            pieces.push_back(piece);
            left = std::min(left, piece.x);
            top = std::min(top, piece.y);
            right = std::max(right, piece.x + bitmap.width);
            bottom = std::max(bottom, piece.y + bitmap.height);
        }
    }
    if (pieces.empty()) return {};
    Ink ink{left, top, right - left, bottom - top, {}};
    ink.coverage.assign(size_t(ink.width) * ink.height, 0);
    for (const Piece& piece : pieces) {
        const uint8_t* from = piece.bitmap->coverage.data();
        for (int y = 0; y < piece.bitmap->height; ++y, from += piece.bitmap->width) {
            uint8_t* to = &ink.coverage[size_t(piece.y - top + y) * ink.width + (piece.x - left)];
            for (int x = 0; x < piece.bitmap->width; ++x) to[x] = std::max(to[x], from[x]);
        }
    }
    return ink;
}

}  // namespace engine
