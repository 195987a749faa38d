#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

// --- Base64 (standard alphabet, "=" padding, no line breaks)
std::string base64_encode(std::string_view bytes);
std::string base64_encode(const unsigned char* bytes, size_t length);
std::string base64_decode(std::string_view text);  // up to the first character that isn't of the alphabet
bool is_base64(unsigned char character);

// Letters and digits stay, a blank becomes "+", every other byte "%" and two lower-case hexadecimal digits.
std::string URLEncoding(std::string_view text);
char ConvertToHex(unsigned value);

// --- A 32-bit value as four bytes, the most significant first
using FourBytes = std::array<uint8_t, 4>;

FourBytes IntToByteNon(int value);  // as it is
int ByteToIntNon(const FourBytes& bytes);

// Masked with bytes that are drawn once per process: how sensitive numbers are held in memory. Never stored
// or sent.
FourBytes IntToByte(int value);
int ByteToInt(const FourBytes& bytes);

// With the fixed scramble of the data tables' rows.
FourBytes thdToByte(int value);
int thdToInt(const FourBytes& bytes);

int getScramblePass(int pin);  // the form in which a PIN is stored and sent, and back
