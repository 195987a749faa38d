#pragma once

#include <string>
#include <string_view>

// Turns text into printable cipher text and back: what the client stores and sends in encrypted form.
//
// A text is padded with blanks to whole blocks of 16 bytes; each block is AES-256 on its own; the blocks are
// written in Base64, followed by the Base64 of the key's number. The keys are values of the build (see
// assets/build.conf).
class AESUtil {
public:
    virtual ~AESUtil() = default;

    std::string getEncrypt(const std::string& text,
                           const std::string& key) const;  // the Base64 of the blocks alone
    std::string getDecrypt(std::string_view text, const std::string& key) const;  // with its padding

    std::string getEncryptWithRandomKey(const std::string& text) const;
    // Without the padding, up to the first NUL byte. A wrong or damaged text gives a wrong or empty text.
    std::string getDecryptWithRandomKey(const std::string& text) const;
};
