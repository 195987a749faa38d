/*
 * Turns text into Base64 of AES-256 blocks and back. getEncrypt and getDecrypt work with a given
 * key through a Cipher that lives for one call; the two RandomKey methods wrap them, picking one
 * of eight build keys and carrying its number in the last four characters.
 */
#include "data/files/AESUtil.h"

#include <mbedtls/aes.h>

#include "BuildValues.h"
#include "data/text/Encoding.h"
#include "engine/core/Clock.h"
#include "engine/core/Text.h"

namespace {

constexpr size_t kBlock = 16;
constexpr size_t kKeyLength = 32;
// The Base64 of a single digit: "3" becomes "Mw==".
constexpr size_t kSuffixLength = 4;
constexpr const char* kPadding = " \t\v\n";

// The mode also selects the key schedule, so one object either encrypts or decrypts.
class Cipher {
public:
    Cipher(const std::string& key, int mode) : mode_(mode)
    {
        std::string whole = key;
        // Cuts a longer key and fills a shorter one with NUL bytes, as mbedtls reads all 32.
        whole.resize(kKeyLength);
        auto* bytes = reinterpret_cast<const unsigned char*>(whole.data());
        mbedtls_aes_init(&context_);
        if (mode == MBEDTLS_AES_ENCRYPT)
            mbedtls_aes_setkey_enc(&context_, bytes, kKeyLength * 8);
        else
            mbedtls_aes_setkey_dec(&context_, bytes, kKeyLength * 8);
    }
    ~Cipher() { mbedtls_aes_free(&context_); }
    // A copy would share the context's contents, and both destructors would free them.
    Cipher(const Cipher&) = delete;
    Cipher& operator=(const Cipher&) = delete;

    void run(std::string& text)
    {
        auto* block = reinterpret_cast<unsigned char*>(text.data());
        // Works in place and leaves a rest shorter than a block unchanged, so callers size the
        // text first.
        for (size_t left = text.size(); left >= kBlock; left -= kBlock, block += kBlock) {
            mbedtls_aes_crypt_ecb(&context_, mode_, block, block);
        }
    }

private:
    mbedtls_aes_context context_;
    int mode_;
};

}  // namespace

std::string AESUtil::getEncrypt(const std::string& text, const std::string& key) const
{
    std::string blocks;
    blocks.reserve(text.size() + kBlock);
    blocks = text;
    // Rounds up to whole blocks: 20 bytes become 32, while 16 stay 16.
    blocks.resize((text.size() + kBlock - 1) / kBlock * kBlock, ' ');
    Cipher(key, MBEDTLS_AES_ENCRYPT).run(blocks);
    return base64_encode(blocks);
}

std::string AESUtil::getDecrypt(std::string_view text, const std::string& key) const
{
    std::string blocks = engine::decodeBase64(text);
    // Drops an incomplete last block: 20 bytes become 16.
    blocks.resize(blocks.size() / kBlock * kBlock);
    Cipher(key, MBEDTLS_AES_DECRYPT).run(blocks);
    return blocks;
}

std::string AESUtil::getEncryptWithRandomKey(const std::string& text) const
{
    uint32_t number = engine::Random::next() & 7;
    std::string encrypted = getEncrypt(text, build::kCipherKeys[number]);
    // An empty text stays empty and gets no key number.
    if (!encrypted.empty()) encrypted += base64_encode(std::to_string(number));
    return encrypted;
}

std::string AESUtil::getDecryptWithRandomKey(const std::string& text) const
{
    if (text.size() < kSuffixLength) return {};
    std::string_view body = text, suffix = body.substr(text.size() - kSuffixLength);
    body.remove_suffix(kSuffixLength);
    int number = engine::toInt(base64_decode(suffix));
    // Any number outside 1 to 7 selects key 0, which keeps the index within the table.
    std::string plain = getDecrypt(body, build::kCipherKeys[number >= 1 && number <= 7 ? number : 0]);

    size_t last = plain.find_last_not_of(kPadding);
    if (last != std::string::npos) plain.resize(last + 1);
    // Without a NUL, find returns npos, the largest size, and min keeps the whole text.
    plain.resize(std::min(plain.size(), plain.find('\0')));
    return plain;
}
