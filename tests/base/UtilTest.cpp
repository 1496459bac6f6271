/*
 * Pins what a few helpers return: the limiting of a number, the drawing of random indices, the
 * extension of web links and the decoding of Base64. The tests share no state.
 */
#include <gmock/gmock.h>

#include "base/util/Base64.h"
#include "base/util/qyUtil.h"

namespace {

TEST(Util, ClampsTheUpperBoundFirst) {
    // The bounds are crossed here and the upper one wins: the answer is 0, not 10.
    EXPECT_EQ(qyUtil::clamp(5, 10, 0), 0);
    EXPECT_EQ(qyUtil::clamp(-1, 0, 10), 0);
    EXPECT_EQ(qyUtil::clamp(5, 0, 10), 5);
}

TEST(Util, DrawsEachIndexOnce) {
    auto all = qyUtil::getRandomIndex(9);
    // The draw comes in random order, so it is sorted before it is compared. Indices count from 1.
    std::sort(all.begin(), all.end());
    EXPECT_THAT(all, testing::ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9));

    const auto two = qyUtil::getRandomIndex(5, 2);
    ASSERT_EQ(two.size(), 2);
    EXPECT_NE(two[0], two[1]);
    EXPECT_THAT(two, testing::Each(testing::AllOf(testing::Ge(1), testing::Le(5))));
    EXPECT_EQ(qyUtil::getRandomIndex(0, 3).size(), 0);
}

TEST(Util, TellsOnlyTheOperatorsPagesWhoComes) {
    EXPECT_EQ(qyUtil::linkAddress("https://www.sanguo.example/guide", "G-1"),
              "https://www.sanguo.example/guide/?project=1&guid=G-1&lang=1");
    // These come back unchanged, so the id doesn't travel to a sibling host, or to a link that
    // holds the name in its path, as the tail of a longer name or before the @.
    for (const std::string link :
         {"https://chat.sanguo.example/abc", "https://a.example/sanguo.example", "https://notsanguo.example",
          "https://sanguo.example@a.example/", "no link"})
        EXPECT_EQ(qyUtil::linkAddress(link, "G-1"), link);
}

TEST(Base64, KeepsBytesAndRefusesOtherText) {
    const std::vector<std::pair<std::string, std::string>> cases = {{"", ""},
                                                                    {"A", "QQ=="},
                                                                    {"AB", "QUI="},
                                                                    {"ABC", "QUJD"},
                                                                    {"\x61\xC1\xCF\x3D", "YcHPPQ=="},
                                                                    {std::string(3, '\0'), "AAAA"}};
    for (const auto& [bytes, text] : cases) EXPECT_EQ(decodeBase64(text), bytes);
    // In turn: padding missing, a line break inside, padding too early, text after the padding,
    // padding alone, and letters outside the alphabet.
    for (const char* text : {"QUJ", "QU\nJ", "Q===", "QQ==QQ==", "====", "中文"})
        EXPECT_FALSE(decodeBase64(text)) << text;
}

}  // namespace
