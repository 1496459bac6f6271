/*
 * Checks decoding and encoding of UTF-8, where bytes and code points that are not valid turn into
 * U+FFFD.
 */
#include <gtest/gtest.h>

#include "platform/Utf8.h"

using namespace platform;

TEST(Utf8, ReadsWholeCharactersAndMarksDamagedBytes) {
    EXPECT_EQ(decodeUtf8("a\u66F9\U0001F600"), U"a\u66F9\U0001F600");
    EXPECT_EQ(decodeUtf8("\xE6\x9B"), U"\uFFFD\uFFFD") << "cut off";
    EXPECT_EQ(decodeUtf8("\xE6z\xFF"), U"\uFFFDz\uFFFD") << "the character after a damaged one stays";
    // The marks count bytes, not characters: two of the overlong form and three of the surrogate
    // make five.
    EXPECT_EQ(decodeUtf8("\xC0\xAF\xED\xA0\x80"), std::u32string(5, U'\uFFFD')) << "overlong, surrogate";
    EXPECT_EQ(decodeUtf8(""), U"");
}

TEST(Utf8, WritesOnlyValidText) {
    EXPECT_EQ(encodeUtf8(U"a\u66F9\U0001F600"), "a\u66F9\U0001F600");
    EXPECT_EQ(encodeUtf8(std::u32string{0xD800, 0x110000}), "\uFFFD\uFFFD");
}
