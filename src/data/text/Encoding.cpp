#include "data/text/Encoding.h"

#include <algorithm>
#include <cctype>
#include <random>

#include "BuildValues.h"
#include "engine/core/Text.h"

namespace {

FourBytes split(uint32_t value)
{
    return {uint8_t(value >> 24), uint8_t(value >> 16), uint8_t(value >> 8), uint8_t(value)};
}

uint32_t join(const FourBytes& bytes)
{
    return uint32_t(bytes[0]) << 24 | uint32_t(bytes[1]) << 16 | uint32_t(bytes[2]) << 8 | bytes[3];
}

// Drawn once per process, because masked numbers stay in memory when the game restarts from its logo. Doesn't
// use engine::Random, as tests rely on the order of its numbers.
uint32_t mask()
{
    static const uint32_t drawn = std::random_device()();
    return drawn;
}

}  // namespace

std::string base64_encode(std::string_view bytes) { return engine::encodeBase64(bytes); }

std::string base64_encode(const unsigned char* bytes, size_t length)
{
    return base64_encode(std::string_view(reinterpret_cast<const char*>(bytes), length));
}

std::string base64_decode(std::string_view text)
{
    auto end = std::find_if_not(text.begin(), text.end(), is_base64);
    return engine::decodeBase64(text.substr(0, size_t(end - text.begin())));
}

bool is_base64(unsigned char character)
{
    return std::isalnum(character) || character == '+' || character == '/';
}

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

int getScramblePass(int pin) { return int(uint32_t(pin) ^ build::kPinScramble); }
