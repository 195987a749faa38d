#pragma once

#include <string>
#include <string_view>

// Encrypts texts that the client stores or sends, and decrypts them. The cipher text is printable.
//
// A text is padded with blanks to whole blocks of 16 bytes; each block is AES-256 on its own; the blocks are
// written in Base64, followed by the Base64 of the key's number. The keys are values of the build (see
// assets/build.conf).
class AESUtil {
public:
    virtual ~AESUtil() = default;

    std::string getEncrypt(const std::string& text,
                           // Without the key's number at the end.
                           const std::string& key) const;
    std::string getDecrypt(std::string_view text, const std::string& key) const;  // the padding stays

    std::string getEncryptWithRandomKey(const std::string& text) const;
    // Returns the text without its padding, up to the first NUL byte. Damaged input gives a wrong or empty
    // text.
    std::string getDecryptWithRandomKey(const std::string& text) const;
};
