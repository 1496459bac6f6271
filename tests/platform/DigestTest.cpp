/*
 * Compares digests with their published values and a fresh UUID with the form of version 4.
 */
#include <gmock/gmock.h>

#include "platform/Digest.h"
#include "platform/Uuid.h"

using namespace platform;

TEST(Digest, AnswersTheKnownDigests) {
    EXPECT_EQ(md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    // The length of 3 keeps the zero byte in the input; as a plain C string it would end after the
    // first letter.
    EXPECT_EQ(md5(std::string_view("a\0b", 3)), "70350f6027bce3713f6b76473084309b");
    EXPECT_EQ(sha256("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

TEST(Uuid, IsARandomOne) {
    EXPECT_THAT(makeUuid(),
                testing::MatchesRegex("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}"));
    EXPECT_NE(makeUuid(), makeUuid());
}
