/*
 * Feeds fixed texts to the conversions, the formatter, the character functions and the Base64
 * pair, and compares the results. Many cases sit at an edge, such as overflow, missing values or
 * broken UTF-8.
 */
#include "engine/core/Text.h"

#include <gtest/gtest.h>

#include "engine/core/Containers.h"

using namespace engine;

TEST(Text, TextsAreConvertedToBooleans)
{
    // The comparison is exact: NO is false, but no and False are true.
    for (auto* no : {"", "0", "false", "FALSE", "N", "NO"}) EXPECT_FALSE(toBool(no)) << no;
    for (auto* yes : {"1", "Y", "true", "no", "False", " ", "yes", "00"}) EXPECT_TRUE(toBool(yes)) << yes;
}

TEST(Text, NumbersAreReadExactlyFromTheLeadingDigits)
{
    EXPECT_EQ(toInt("1991 years"), 1991);
    EXPECT_EQ(toInt(" -12x"), -12);
    EXPECT_EQ(toInt("years"), 0);
    // This is 2^53 + 1, which a double can't hold, so the digits mustn't pass through one.
    EXPECT_EQ(toInt64("9007199254740993"), 9007199254740993);
    EXPECT_EQ(toInt64("99999999999999999999"), INT64_MAX);
    EXPECT_EQ(toInt64Prefixed("0x1F"), 31);
    EXPECT_EQ(toInt64Prefixed("-010"), -8);
    EXPECT_EQ(toInt64Prefixed("10"), 10);
    EXPECT_FLOAT_EQ(toFloat("2.5s"), 2.5f);
    EXPECT_EQ(toDouble("1e999"), 0);
}

TEST(Text, FormatFillsPlaceholdersWithNumbersOrTexts)
{
    // %{day|days} follows the value before it, so 1 gives day and "1,000" gives hours. 1.005
    // becomes 1.00 because the nearest double lies just below it. A %s without a value becomes
    // empty, and a huge width is cut to 64 characters.
    struct {
        std::string got, expected;
    } cases[] = {
        {formatText("%s has %d", "Mia", 3), "Mia has 3"},
        {formatText("%d and %s", "three", 4), "three and 4"},
        {formatText("%02d:%0.2d:%0.4d", 5, 6, 7), "05:06:0007"},
        {formatText("%02lld", 100), "100"},
        {formatText("%0.2f|%f|%.2f", 1.005, 2.5, 3), "1.00|2.500000|3.00"},
        {formatText("%llu", uint64_t(18446744073709551615u)), "18446744073709551615"},
        {formatText("%5d|%-5d|%05d", -42, -42, -42), "  -42|-42  |-0042"},
        {formatText("100%% of %s"), "100% of "},
        {formatText("%d %{day|days}, %s %{hour|hours}", 1, "1,000"), "1 day, 1,000 hours"},
        {formatText("%{open %d}", 1), "%{open 1}"},
        {formatText("%s %s", "one"), "one "},
        {formatText("one", "two", 3), "one"},
        {formatText("%n%x %s_%p", "text"), "%n%x text_%p"},
        {formatText("50% off, %", 1), "50% off, %"},
        {formatText("%999999999d", 1), std::string(63, ' ') + "1"},
    };
    for (auto& c : cases) EXPECT_EQ(c.got, c.expected);
}

TEST(Text, TextsAreCountedAndCutByCharactersNotBytes)
{
    EXPECT_EQ(characterCount("가나다 abc"), 7);
    EXPECT_EQ(characterCount("\x80\x80\x61"), 2);  // begins in the middle of a character
    // The two stray bytes count together as character 0, so the a is character 1.
    EXPECT_EQ(characters("\x80\x80\x61", 1, 1), "a");
    EXPECT_EQ(characters("가나다라", 1, 2), "나다");
    EXPECT_EQ(characters("ab", 0, 9), "ab");
    EXPECT_EQ(replaceAll("aaa", "a", "aa"), "aaaaaa");
}

TEST(Text, Base64IsDecodedToTheOriginalBytes)
{
    EXPECT_EQ(encodeBase64("Till"), "VGlsbA==");
    std::string bytes;
    // Round i encodes the bytes 0 to i - 1, so the lengths from 0 to 255 meet each kind of
    // padding.
    for (int i = 0; i < 256; ++i) {
        EXPECT_EQ(decodeBase64(encodeBase64(bytes)), bytes);
        bytes += static_cast<char>(i);
    }
}
