/*
 * Reads numbers from text, fills printf-like texts, and handles Base64 and UTF-8 characters.
 * formatList drives the formatting: it finds each placeholder with placeholderAt and hands it to
 * FormatArg::write, which splits it with shapeOf and writes the argument by its own kind, so a
 * letter that doesn't match the kind is still harmless to memory. The number readers are lenient:
 * they skip leading blanks, stop at the first character that doesn't fit, and give 0 if there is
 * no number.
 */
#include "engine/core/Text.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <limits>

#include "engine/core/Containers.h"

namespace engine {

namespace {

bool isBlank(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }
bool isDigit(char c) { return c >= '0' && c <= '9'; }

std::string_view withoutLeadingBlanks(std::string_view text)
{
    while (!text.empty() && isBlank(text.front())) text.remove_prefix(1);
    return text;
}

int digitOf(char character)
{
    if (isDigit(character)) return character - '0';
    // Setting this bit turns an upper case letter into its lower case, so 'F' and 'f' both give
    // 15. Other characters give the largest int, which is beyond any base and therefore ends the
    // number.
    const int letter = character | 0x20;
    return letter >= 'a' && letter <= 'z' ? letter - 'a' + 10 : std::numeric_limits<int>::max();
}

// Reads digits in a base, with an optional sign. A number that is too large becomes the largest possible.
int64_t leadingInteger(std::string_view text, int base)
{
    text = withoutLeadingBlanks(text);
    const bool negative = !text.empty() && text.front() == '-';
    if (!text.empty() && (text.front() == '-' || text.front() == '+')) text.remove_prefix(1);
    int64_t value = 0;
    for (char character : text) {
        const int digit = digitOf(character);
        if (digit >= base) break;
        // The value is gathered without its sign. The magnitude of the smallest int64_t doesn't
        // fit and overflows here, but the result is still exact, because a negative overflow
        // returns that very number.
        if (__builtin_mul_overflow(value, base, &value) || __builtin_add_overflow(value, digit, &value))
            return negative ? std::numeric_limits<int64_t>::min() : std::numeric_limits<int64_t>::max();
    }
    return negative ? -value : value;
}

struct Placeholder {
    size_t length = 0;  // 0 if the text doesn't begin with a placeholder
    bool isPercent = false;
};

// Parses "%%" or "%[flags][width][.precision][length]letter" at the start of the text.
Placeholder placeholderAt(std::string_view text)
{
    // Starts after the '%', which the caller has already found at position 0.
    size_t i = 1;
    if (i < text.size() && text[i] == '%') return {2, true};
    while (i < text.size() && (text[i] == '-' || text[i] == '+' || text[i] == '0')) ++i;
    while (i < text.size() && isDigit(text[i])) ++i;
    if (i < text.size() && text[i] == '.') {
        ++i;
        while (i < text.size() && isDigit(text[i])) ++i;
    }
    while (i < text.size() && (text[i] == 'l' || text[i] == 'q' || text[i] == 'h' || text[i] == 'z')) ++i;
    if (i < text.size() && std::string_view("sdiucf").find(text[i]) != std::string_view::npos)
        return {i + 1, false};
    // An unknown letter or a cut-off placeholder gives length 0, and formatList then keeps the '%'
    // as plain text, as in "50% off".
    return {};
}

struct Shape {
    bool left = false, plus = false, zeros = false;
    size_t width = 0;
    int precision = -1;
    char letter = 's';
};

// The limit for width and precision. It is applied after each digit, so a long row of digits can't
// overflow: "%999d" goes through 9, 64 and 64.
constexpr size_t kWidest = 64;

Shape shapeOf(std::string_view placeholder)
{
    Shape shape;
    size_t i = 1;
    for (; i < placeholder.size(); ++i) {
        if (placeholder[i] == '-')
            shape.left = true;
        else if (placeholder[i] == '+')
            shape.plus = true;
        else if (placeholder[i] == '0')
            shape.zeros = true;
        else
            break;
    }
    // These loops have no check for the end of the text; they rely on the placeholder ending in a
    // letter, which stops them.
    for (; isDigit(placeholder[i]); ++i)
        shape.width = std::min(kWidest, shape.width * 10 + size_t(placeholder[i] - '0'));
    if (placeholder[i] == '.') {
        shape.precision = 0;
        for (++i; isDigit(placeholder[i]); ++i) {
            shape.precision = std::min(int(kWidest), shape.precision * 10 + (placeholder[i] - '0'));
        }
    }
    shape.letter = placeholder.back();
    return shape;
}

std::string realText(double value, int precision)
{
    // Large enough for any double: up to 309 digits before the point and kWidest after it, with
    // sign and point.
    char buffer[512];
    int length = std::snprintf(buffer, sizeof buffer, "%.*f", precision, value);
    return std::string(buffer, size_t(std::clamp(length, 0, int(sizeof buffer) - 1)));
}

}  // namespace

bool toBool(std::string_view text)
{
    return !(text.empty() || text == "0" || text == "false" || text == "FALSE" || text == "N" ||
             text == "NO");
}

int toInt(std::string_view text) { return static_cast<int>(toInt64(text)); }

int64_t toInt64(std::string_view text) { return leadingInteger(text, 10); }

int64_t toInt64Prefixed(std::string_view text)
{
    std::string_view rest = withoutLeadingBlanks(text);
    std::string sign;
    if (!rest.empty() && (rest.front() == '-' || rest.front() == '+')) {
        sign = rest.front();
        rest.remove_prefix(1);
    }
    // A bare "0x" is too short for this branch and is read as octal, which gives 0. Otherwise
    // "0x1F" gives 31, "010" gives 8 and "10" gives 10.
    if (rest.size() > 2 && rest[0] == '0' && (rest[1] == 'x' || rest[1] == 'X')) {
        return leadingInteger(sign + std::string(rest.substr(2)), 16);
    }
    return leadingInteger(text, !rest.empty() && rest.front() == '0' ? 8 : 10);
}

float toFloat(std::string_view text) { return static_cast<float>(toDouble(text)); }

double toDouble(std::string_view text)
{
    text = withoutLeadingBlanks(text);
    // std::from_chars accepts neither leading blanks nor a '+', so both are removed first.
    if (!text.empty() && text.front() == '+') text.remove_prefix(1);
    double value = 0;
    std::from_chars(text.data(), text.data() + text.size(), value);
    // from_chars also reads "inf" and "nan", which become 0 here. A number out of range, such as
    // "1e999", leaves the value at its initial 0.
    return std::isfinite(value) ? value : 0;
}

FormatArg::FormatArg(const String* text) : text_(text ? std::string_view(text->get()) : std::string_view()) {}

std::string FormatArg::write(std::string_view placeholder) const
{
    Shape shape = shapeOf(placeholder);
    std::string written;
    switch (kind_) {
        case Kind::Text:
            written = text_;
            // The precision counts bytes, not characters: "%.3s" cuts "abcdef" to "abc".
            if (shape.letter == 's' && shape.precision >= 0)
                written.resize(std::min(written.size(), size_t(shape.precision)));
            // Texts are padded with blanks even if the placeholder asks for zeros. This also keeps
            // an empty text away from the front() in the last line.
            shape.zeros = false;
            break;
        case Kind::Real:
            // With an integer letter the fraction is cut off, not rounded: "%d" writes 2.9 as "2".
            written = shape.letter == 'f' || shape.letter == 's'
                          ? realText(real_, shape.precision < 0 ? 6 : shape.precision)
                          : realText(std::trunc(real_), 0);
            break;
        case Kind::Signed:
        case Kind::Unsigned:
            if (shape.letter == 'f') {
                written = realText(kind_ == Kind::Signed ? double(integer_) : double(uint64_t(integer_)),
                                   shape.precision < 0 ? 6 : shape.precision);
            } else if (shape.letter == 'c') {
                written = std::string(1, static_cast<char>(integer_));
                shape.zeros = false;
            } else {
                written =
                    kind_ == Kind::Signed ? std::to_string(integer_) : std::to_string(uint64_t(integer_));
                // The precision is a minimum number of digits and the sign isn't one of them, so
                // "%.3d" writes -5 as "-005".
                size_t digits = written.size() - (written.front() == '-');
                if (shape.precision > int(digits)) {
                    written.insert(written.size() - digits, size_t(shape.precision) - digits, '0');
                }
            }
            break;
    }
    if (shape.plus && kind_ != Kind::Text && written.front() != '-') written.insert(0, "+");
    if (written.size() >= shape.width) return written;
    size_t missing = shape.width - written.size();
    if (shape.left) return written + std::string(missing, ' ');
    if (!shape.zeros) return std::string(missing, ' ') + written;
    // Zeros go between the sign and the digits: "%+05d" turns 7 into "+7" and then "+0007".
    return written.insert(written.front() == '-' || written.front() == '+', missing, '0');
}

// Chooses from "day|days", the forms in a text such as "%d %{day|days}".
static std::string_view numberForm(std::string_view forms, bool singular)
{
    // Without a bar both forms are the whole text, because npos + 1 wraps round to 0.
    size_t bar = forms.find('|');
    return singular ? forms.substr(0, bar) : forms.substr(bar + 1);
}

std::string formatList(std::string_view text, std::initializer_list<FormatArg> args)
{
    std::string filled;
    filled.reserve(text.size() + 16 * args.size());
    auto next = args.begin();
    while (!text.empty()) {
        size_t percent = text.find('%');
        filled += text.substr(0, percent);
        if (percent == std::string_view::npos) break;
        text.remove_prefix(percent);
        // The closing brace must come before the next '%', so the forms can't contain a
        // placeholder. An unclosed "%{" fails the test, since npos is less than nothing, and its
        // '%' is kept as plain text.
        if (size_t end = text.find('}'); text.starts_with("%{") && end < text.find('%', 1)) {
            // The form depends on the argument written last, so "%d %{day|days}" gives "1 day" but
            // "2 days". A real 1 is written as "1.000000" here and takes the second form.
            bool afterOne = next != args.begin() && (next - 1)->write("%s") == "1";
            filled += numberForm(text.substr(2, end - 2), afterOne);
            text.remove_prefix(end + 1);
            continue;
        }
        Placeholder placeholder = placeholderAt(text);
        if (placeholder.length == 0) {
            filled += '%';
            text.remove_prefix(1);
            continue;
        }
        // A placeholder with no argument left disappears from the text; surplus arguments are
        // ignored.
        if (placeholder.isPercent)
            filled += '%';
        else if (next != args.end())
            filled += (next++)->write(text.substr(0, placeholder.length));
        text.remove_prefix(placeholder.length);
    }
    return filled;
}

int64_t wholeNumber(std::string_view text)
{
    // Plain digits avoid the detour through double, which would lose precision above 2^53. Only a
    // text with an exponent takes it, so "1.5e3" gives 1500.
    if (text.find_first_of("eE") == std::string::npos) return toInt64(text);
    // Just below the largest int64_t, so that the cast from double stays in range.
    constexpr double kLimit = 9e18;
    return static_cast<int64_t>(std::clamp(toDouble(text), -kLimit, kLimit));
}

bool contains(std::string_view text, std::string_view part)
{
    return text.find(part) != std::string_view::npos;
}

std::string replaceAll(std::string text, std::string_view part, std::string_view by)
{
    // An empty part is found at every position, so the loop would never end.
    if (part.empty()) return text;
    // The search goes on behind the inserted text, so replacing "a" by "aa" ends too.
    for (size_t at = text.find(part); at != std::string::npos; at = text.find(part, at + by.size())) {
        text.replace(at, part.size(), by);
    }
    return text;
}

namespace {
constexpr std::string_view kBase64 = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

// The reverse of kBase64, built at compile time; -1 marks characters outside the alphabet,
// including '='.
constexpr std::array<int8_t, 256> kBase64Values = [] {
    std::array<int8_t, 256> values{};
    values.fill(-1);
    for (size_t i = 0; i < kBase64.size(); ++i)
        values[static_cast<uint8_t>(kBase64[i])] = static_cast<int8_t>(i);
    return values;
}();
}  // namespace

std::string encodeBase64(std::string_view bytes)
{
    // Four characters for every three bytes begun. The text is filled with '=' beforehand, so the
    // padding is whatever the code below leaves untouched: "M" becomes "TQ==".
    std::string text((bytes.size() + 2) / 3 * 4, '=');
    auto* from = reinterpret_cast<const uint8_t*>(bytes.data());
    char* to = text.data();
    size_t left = bytes.size();
    for (; left >= 3; left -= 3, from += 3) {
        uint32_t bits = static_cast<uint32_t>(from[0] << 16 | from[1] << 8 | from[2]);
        *to++ = kBase64[bits >> 18];
        *to++ = kBase64[bits >> 12 & 63];
        *to++ = kBase64[bits >> 6 & 63];
        *to++ = kBase64[bits & 63];
    }
    if (left == 0) return text;
    uint32_t bits = static_cast<uint32_t>(from[0] << 16 | (left == 2 ? from[1] << 8 : 0));
    *to++ = kBase64[bits >> 18];
    *to++ = kBase64[bits >> 12 & 63];
    if (left == 2) *to++ = kBase64[bits >> 6 & 63];
    return text;
}

std::string decodeBase64(std::string_view text)
{
    // Room for all full groups and an incomplete last one; the surplus is cut off at the end.
    std::string bytes(text.size() / 4 * 3 + 3, '\0');
    char* to = bytes.data();
    uint32_t bits = 0;
    int held = 0;
    for (char c : text) {
        int value = kBase64Values[static_cast<uint8_t>(c)];
        if (value < 0) {
            if (c == '=') break;
            // Other foreign characters, such as line breaks, are skipped.
            continue;
        }
        // Bits of earlier groups needn't be cleared: they move up, and the casts to char keep only
        // the low 8 bits.
        bits = bits << 6 | static_cast<uint32_t>(value);
        if (++held < 4) continue;
        *to++ = static_cast<char>(bits >> 16);
        *to++ = static_cast<char>(bits >> 8);
        *to++ = static_cast<char>(bits);
        held = 0;
    }
    // Two characters left over hold 12 bits, one byte and 4 spare bits; three hold 18 bits, two
    // bytes and 2 spare. "TQ" gives 19 * 64 + 16 = 1232, and shifted by 4 that is 77, 'M'. A
    // single one holds too few bits for a byte and is dropped.
    if (held >= 2) *to++ = static_cast<char>(bits >> (held == 2 ? 4 : 10));
    if (held == 3) *to++ = static_cast<char>(bits >> 2);
    bytes.resize(static_cast<size_t>(to - bytes.data()));
    return bytes;
}

namespace {
// In UTF-8 the continuation bytes, and only these, have 10 as their top two bits.
bool startsCharacter(char c) { return (static_cast<unsigned char>(c) & 0xC0) != 0x80; }
}  // namespace

// Counts the first byte always, even if it is a stray continuation byte, and later only bytes that begin a
// character.
int characterCount(std::string_view text)
{
    if (text.empty()) return 0;
    return 1 + static_cast<int>(std::count_if(text.begin() + 1, text.end(), startsCharacter));
}

std::string characters(std::string_view text, int from, int count)
{
    std::string cut;
    int index = -1;
    for (char c : text) {
        // The first byte always opens character 0, so the indexes agree with characterCount.
        if (index < 0 || startsCharacter(c)) ++index;
        // Subtracting avoids from + count, which could overflow if a caller passes a huge count to
        // get the whole rest.
        if (index >= from && index - from < count) cut += c;
    }
    return cut;
}

}  // namespace engine
