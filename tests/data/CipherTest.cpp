/*
 * Tests the cipher for texts and the helpers that turn bytes and numbers into other forms. A
 * cipher text is the base64 of the encrypted blocks followed by four characters of base64 for the
 * key number. Encryption draws that number at random, so the tests fix the draw through the test
 * world; decryption reads it from the end of the text.
 */
#include <gtest/gtest.h>

#include "data/files/AESUtil.h"
#include "data/text/Encoding.h"
#include "kit/Game.h"

namespace {

class Cipher : public testing::Test {
protected:
    testkit::World world;
    AESUtil cipher;
};

// These cipher texts were made by another program, in the form of the game server and of older files.
TEST_F(Cipher, EncryptedTextsHaveTheServersForm)
{
    struct {
        uint32_t drawn;
        const char *plain, *text;
    } cases[] = {
        {0, "0123456789abcdef", "zk1/HbZf84ATsXGWm62ifw==MA=="},
        {3, "Hello, Tillhaven", "RKxZAC1czZeNMD47e230hA==Mw=="},
        {15, "a", "Zzgt9HNVXwcQ6n6P6pA6ow==Nw=="},  // only the low three bits choose the key
    };
    for (auto& [drawn, plain, text] : cases) {
        // Sets the next draw, which makes the result repeatable: a draw of 0 gives the ending
        // "MA==", the base64 of "0".
        world.setRandom({drawn});
        EXPECT_EQ(cipher.getEncryptWithRandomKey(plain), text);
        EXPECT_EQ(cipher.getDecryptWithRandomKey(text), plain);
    }
}

TEST_F(Cipher, EveryKeyDecryptsWhatItEncrypted)
{
    for (uint32_t key = 0; key < 8; ++key) {
        world.setRandom({key});
        // The lengths matter: one letter, exactly one block of 16 bytes, one byte more than a
        // block, and text of several bytes per letter.
        for (std::string plain : {"x", "sixteen letters!", "sixteen letters!+", "한국어 日本語\r"}) {
            EXPECT_EQ(cipher.getDecryptWithRandomKey(cipher.getEncryptWithRandomKey(plain)), plain);
        }
    }
}

TEST_F(Cipher, TrailingBlanksAreLost)
{
    auto kept = [&](const std::string& plain) {
        return cipher.getDecryptWithRandomKey(cipher.getEncryptWithRandomKey(plain));
    };
    EXPECT_EQ(kept("end \t\v\n"), "end");
    // A carriage return isn't counted among the blanks, unlike the tab, vertical tab and newline
    // above.
    EXPECT_EQ(kept("end\r"), "end\r");
    EXPECT_EQ(kept("   "), std::string(16, ' '));  // a text of blanks only keeps its padding
    // The length 7 takes the NUL and "off" into the string. Decryption ends the text at the NUL.
    EXPECT_EQ(kept(std::string("cut\0off", 7)), "cut");
    EXPECT_EQ(kept(""), "");
}

TEST_F(Cipher, DamagedInputDoesNotCrash)
{
    const std::string body = "zk1/HbZf84ATsXGWm62ifw==", plain = "0123456789abcdef";
    // An unknown key number means the first key.
    EXPECT_EQ(cipher.getDecryptWithRandomKey(body + base64_encode("9")), plain);
    EXPECT_EQ(cipher.getDecryptWithRandomKey(body + base64_encode("x")), plain);
    EXPECT_EQ(cipher.getDecryptWithRandomKey(body + "===="), plain);
    // Too short to hold even the four characters of a key number; the next case holds nothing
    // else.
    EXPECT_EQ(cipher.getDecryptWithRandomKey("abc"), "");
    EXPECT_EQ(cipher.getDecryptWithRandomKey("MA=="), "");
    EXPECT_EQ(cipher.getDecryptWithRandomKey("zk1/HbZf84ATsXGWm62MA=="), "");  // less than a block
    // Another valid key number gives a wrong text and no error, so callers can't tell it from a
    // right one by the call alone.
    EXPECT_NE(cipher.getDecryptWithRandomKey(body + "MQ=="), plain);
}

// --- Bytes and texts

TEST(Encoding, Base64IsWrittenAndRead)
{
    std::pair<const char*, const char*> cases[] = {{"abc", "YWJj"}, {"0", "MA=="}, {"ab", "YWI="}, {"", ""}};
    for (auto& [bytes, text] : cases) {
        EXPECT_EQ(base64_encode(bytes), text);
        EXPECT_EQ(base64_decode(text), bytes);
    }
    // Decoding ends at the first character outside the alphabet, here the newline, and keeps what
    // came before.
    EXPECT_EQ(base64_decode("YWJj\nYWJj"), "abc");
    // A single left-over character carries 6 bits, less than a byte, and is dropped.
    EXPECT_EQ(base64_decode("YWJjY"), "abc");
}

TEST(Encoding, TextsAreEscapedForAddresses)
{
    // The hyphen is escaped as well, a blank becomes a plus sign, and hex digits are in lower
    // case.
    EXPECT_EQ(URLEncoding("a b-Z9"), "a+b%2dZ9");
    EXPECT_EQ(URLEncoding("é&#/"), "%c3%a9%26%23%2f");
}

TEST(Encoding, NumbersAreStoredInFourBytes)
{
    for (int value : {0, 1, -1, 0x12345678, INT32_MIN, INT32_MAX}) {
        EXPECT_EQ(ByteToIntNon(IntToByteNon(value)), value);
        EXPECT_EQ(ByteToInt(IntToByte(value)), value);
        EXPECT_EQ(thdToInt(thdToByte(value)), value);
        // Scrambling is its own inverse: applying it twice gives the number back.
        EXPECT_EQ(getScramblePass(getScramblePass(value)), value);
    }
    // The round trips above would pass with any byte order, so these lines pin the exact bytes.
    // IntToByteNon() puts the highest byte first.
    EXPECT_EQ(IntToByteNon(0x12345678), (FourBytes{0x12, 0x34, 0x56, 0x78}));
    EXPECT_EQ(thdToByte(0x12345678), (FourBytes{0x03, 0x16, 0x65, 0x3C}));
    EXPECT_EQ(getScramblePass(1234), 0x00A5C733);
}

}  // namespace
