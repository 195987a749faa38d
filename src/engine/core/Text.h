#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>

namespace engine {

class String;

// Text to value: the same rules for files, replies and the player's input.
bool toBool(std::string_view text);  // false for "", "0", "false", "FALSE", "N", "NO"; true for the rest
// Reads the leading digits; 0 without any; truncated to 32 bits like a cast.
int toInt(std::string_view text);
int64_t toInt64(std::string_view text);          // reads the leading digits without loss of precision
int64_t toInt64Prefixed(std::string_view text);  // the prefix gives the base: 0x… hexadecimal, 0… octal
int64_t wholeNumber(std::string_view text);      // also reads exponents ("1.8E9"); drops a fraction
float toFloat(std::string_view text);
double toDouble(std::string_view text);

// An argument of formatText(): a number or a text. Both can fill any placeholder.
class FormatArg {
public:
    template <class T>
    requires std::is_integral_v<T> || std::is_enum_v<T> FormatArg(T value)
        : kind_(std::is_unsigned_v<T> ? Kind::Unsigned : Kind::Signed), integer_(static_cast<int64_t>(value))
    {}
    FormatArg(double value) : kind_(Kind::Real), real_(value) {}
    FormatArg(const char* text) : text_(text ? text : "") {}
    FormatArg(const std::string& text) : text_(text) {}
    FormatArg(std::string_view text) : text_(text) {}
    FormatArg(const String* text);

    // Formats the value as a placeholder such as "%05d", "%0.2f" or "%s" says.
    std::string write(std::string_view placeholder) const;

private:
    enum class Kind { Text, Signed, Unsigned, Real };
    Kind kind_ = Kind::Text;
    int64_t integer_ = 0;
    double real_ = 0;
    std::string_view text_;
};

std::string formatList(std::string_view text, std::initializer_list<FormatArg> args);

// Fills the placeholders %s %d %i %c %f %lld %llu %qi (also with widths such as %02d, %0.2f) with the
// arguments in order. A placeholder without an argument becomes empty, %% becomes %, and the rest stays as it
// is. The text may come from anywhere, as it never reaches printf. "%d %{day|days}" chooses the singular or
// plural by the number before it.
template <class... Args>
std::string formatText(std::string_view text, const Args&... args)
{
    return formatList(text, {FormatArg(args)...});
}

bool contains(std::string_view text, std::string_view part);
std::string replaceAll(std::string text, std::string_view part, std::string_view by);

std::string encodeBase64(std::string_view bytes);
// Skips characters that aren't Base64 and stops at the first "=".
std::string decodeBase64(std::string_view text);

// The number of characters (not bytes) of a UTF-8 text.
int characterCount(std::string_view text);
std::string characters(std::string_view text, int from, int count);

}  // namespace engine
