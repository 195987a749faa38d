#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

// --- Base64 (standard alphabet, "=" padding, no line breaks)
std::string base64_encode(std::string_view bytes);
std::string base64_encode(const unsigned char* bytes, size_t length);
std::string base64_decode(std::string_view text);  // stops at the first character outside the alphabet
bool is_base64(unsigned char character);

// Letters and digits stay, a blank becomes "+", every other byte "%" and two lower-case hexadecimal digits.
std::string URLEncoding(std::string_view text);
char ConvertToHex(unsigned value);

// --- A 32-bit value as four bytes, the most significant first
using FourBytes = std::array<uint8_t, 4>;

FourBytes IntToByteNon(int value);  // without a mask
int ByteToIntNon(const FourBytes& bytes);

// Masks a number with random bytes that are drawn once per process. For sensitive numbers in memory only; the
// result is never stored or sent.
FourBytes IntToByte(int value);
int ByteToInt(const FourBytes& bytes);

// Scrambles a number in the fixed way of the data tables.
FourBytes thdToByte(int value);
int thdToInt(const FourBytes& bytes);

int getScramblePass(int pin);  // scrambles a PIN for storing and sending, or restores it
