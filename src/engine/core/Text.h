#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>

namespace engine {

class String;

// One set of rules for every text that stands for a value, wherever it came from.
bool toBool(std::string_view text);      // false for "", "0", "false", "FALSE", "N", "NO"; true for the rest
int toInt(std::string_view text);        // the leading digits; none: 0; cut to 32 bits like a cast
int64_t toInt64(std::string_view text);  // the leading digits, exact to the last one
int64_t toInt64Prefixed(std::string_view text);  // base given by a prefix: 0x… sixteen, 0… eight
int64_t wholeNumber(std::string_view text);      // also with a power of ten ("1.8E9"); a fraction is cut off
float toFloat(std::string_view text);
double toDouble(std::string_view text);

// An argument of format(): a number or a text, and either may fill any placeholder.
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

    std::string write(std::string_view placeholder) const;  // "%05d", "%0.2f", "%s", …

private:
    enum class Kind { Text, Signed, Unsigned, Real };
    Kind kind_ = Kind::Text;
    int64_t integer_ = 0;
    double real_ = 0;
    std::string_view text_;
};

std::string formatList(std::string_view text, std::initializer_list<FormatArg> args);

// Fills %s %d %i %c %f %lld %llu %qi (with widths such as %02d, %0.2f) in order with whatever it is given;
// a placeholder without an argument becomes empty, %% becomes %, and the rest stays as it is. The text may
// come from anywhere: it is data and never reaches printf.
// "%d %{day|days}" chooses by the number before it.
template <class... Args>
std::string format(std::string_view text, const Args&... args)
{
    return formatList(text, {FormatArg(args)...});
}

bool contains(std::string_view text, std::string_view part);
std::string replaceAll(std::string text, std::string_view part, std::string_view by);

std::string encodeBase64(std::string_view bytes);
std::string decodeBase64(std::string_view text);  // skips what is no Base64 digit, stops at the first "="

// Characters, not bytes, of a UTF-8 text.
int characterCount(std::string_view text);
std::string characters(std::string_view text, int from, int count);

}  // namespace engine
