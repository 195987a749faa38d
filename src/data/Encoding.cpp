/*
 * Converts bytes to and from Base64, text to its form in a URL, and ints to four bytes and back.
 * The number pairs all go through split() and join() and differ only in what is XORed in: nothing,
 * a mask drawn once per process, or a constant of the build. Bytes must be read by the partner of
 * the function that wrote them, and those of IntToByte() only within the same process.
 */
#include "data/Encoding.h"

#include <cctype>
#include <random>

#include "BuildValues.h"

namespace {

constexpr char kBase64[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr uint8_t kNoDigit = 0xFF;

// Built at compile time. The padding sign '=' is no digit here, which is how decoding ends at it.
constexpr std::array<uint8_t, 256> kBase64Values = [] {
    std::array<uint8_t, 256> values{};
    values.fill(kNoDigit);
    for (uint8_t i = 0; i < 64; ++i) values[static_cast<uint8_t>(kBase64[i])] = i;
    return values;
}();

// Highest byte first on every machine: 0x01020304 becomes 1, 2, 3, 4.
FourBytes split(uint32_t value)
{
    return {uint8_t(value >> 24), uint8_t(value >> 16), uint8_t(value >> 8), uint8_t(value)};
}

uint32_t join(const FourBytes& bytes)
{
    return uint32_t(bytes[0]) << 24 | uint32_t(bytes[1]) << 16 | uint32_t(bytes[2]) << 8 | bytes[3];
}

// Drawn once: the stores that hold masked numbers outlive a restart of the game from its logo. Not from
// engine::Random, whose numbers a test counts.
uint32_t mask()
{
    static const uint32_t drawn = std::random_device()();
    return drawn;
}

}  // namespace

std::string base64_encode(std::string_view bytes)
{
    // Filled with '=' beforehand, so the end needs no extra padding step. Four bytes give (4 + 2)
    // / 3 * 4 = 8 characters, the last two still '='.
    std::string text((bytes.size() + 2) / 3 * 4, '=');
    auto* from = reinterpret_cast<const unsigned char*>(bytes.data());
    char* to = text.data();
    size_t left = bytes.size();
    for (; left >= 3; left -= 3, from += 3, to += 4) {
        to[0] = kBase64[from[0] >> 2];
        to[1] = kBase64[(from[0] & 3) << 4 | from[1] >> 4];
        to[2] = kBase64[(from[1] & 15) << 2 | from[2] >> 6];
        to[3] = kBase64[from[2] & 63];
    }
    if (left > 0) {
        // With one byte left, from[1] would lie past the end of the input.
        unsigned second = left == 2 ? from[1] : 0;
        to[0] = kBase64[from[0] >> 2];
        to[1] = kBase64[(from[0] & 3) << 4 | second >> 4];
        if (left == 2) to[2] = kBase64[(second & 15) << 2];
    }
    return text;
}

std::string base64_encode(const unsigned char* bytes, size_t length)
{
    return base64_encode(std::string_view(reinterpret_cast<const char*>(bytes), length));
}

std::string base64_decode(std::string_view text)
{
    std::string bytes(text.size() / 4 * 3 + 3, '\0');
    char* to = bytes.data();
    uint32_t group = 0;
    int digits = 0;
    for (char character : text) {
        uint8_t value = kBase64Values[static_cast<uint8_t>(character)];
        if (value == kNoDigit) break;
        // Older digits move out at the top and only the low 24 bits are used, so group needs no
        // reset.
        group = group << 6 | value;
        if (++digits < 4) continue;
        to[0] = char(group >> 16);
        to[1] = char(group >> 8);
        to[2] = char(group);
        to += 3;
        digits = 0;
    }
    // Two digits hold 12 bits, of which the low 4 are filler: "TQ" is 19 and 16, so 1232 >> 4 =
    // 77, an 'M'. Three digits hold 18 bits and give two bytes. A single digit left over gives
    // none.
    if (digits >= 2) *to++ = char(group >> (digits == 2 ? 4 : 10));
    if (digits == 3) *to++ = char(group >> 2);
    bytes.resize(size_t(to - bytes.data()));
    return bytes;
}

bool is_base64(unsigned char character) { return kBase64Values[character] != kNoDigit; }

std::string URLEncoding(std::string_view text)
{
    std::string encoded;
    for (char character : text) {
        auto byte = static_cast<unsigned char>(character);
        if (std::isalnum(byte)) {
            encoded += character;
        } else if (character == ' ') {
            encoded += '+';
        } else {
            // ConvertToHex() keeps only the low four bits, so the second call needs no mask: '/'
            // becomes %2f.
            encoded += {'%', ConvertToHex(byte >> 4), ConvertToHex(byte)};
        }
    }
    return encoded;
}

char ConvertToHex(unsigned value) { return "0123456789abcdef"[value & 15]; }

FourBytes IntToByteNon(int value) { return split(uint32_t(value)); }
int ByteToIntNon(const FourBytes& bytes) { return int(join(bytes)); }

FourBytes IntToByte(int value) { return split(uint32_t(value) ^ mask()); }
int ByteToInt(const FourBytes& bytes) { return int(join(bytes) ^ mask()); }

FourBytes thdToByte(int value) { return split(uint32_t(value) ^ build::kTableScramble); }
int thdToInt(const FourBytes& bytes) { return int(join(bytes) ^ build::kTableScramble); }

// XOR undoes itself, so passing the result in again gives back the pin.
int getScramblePass(int pin) { return int(uint32_t(pin) ^ build::kPinScramble); }
