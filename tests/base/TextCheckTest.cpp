#include <gmock/gmock.h>

#include "base/text/TextCheck.h"

namespace {

TEST(TextCheck, KeepsLettersDigitsAndChineseCharacters) {
    const std::vector<std::pair<std::string, std::string>> cases = {
        {"Abc_1 2", "Abc_1 2"},
        {"赵，云-😀龙", "赵云龙"},
        {"\u4DFF\u4E00\u9FA5\u9FA6", "\u4E00\u9FA5"},
        {"\xE5"
         "A\xE4\xB8",
         "A"},
    };
    for (const auto& [typed, kept] : cases) {
        EXPECT_EQ(filter_spec_chars(typed).text, kept);
        EXPECT_EQ(filter_spec_chars(typed).changed, typed != kept);
    }
}

TEST(TextCheck, RefusesQuotesAndSensitiveWords) {
    for (const char* refused : {"O'Neil", "a\"b", "a\\b", "xFuCKx", "我是敏感词吗"})
        EXPECT_FALSE(qyUtil::isValidText(refused));
    for (const char* allowed : {"", "常山赵子龙", "Zhao Yun"}) EXPECT_TRUE(qyUtil::isValidText(allowed));
}

TEST(TextCheck, MasksEverySensitiveWord) {
    EXPECT_EQ(qyUtil::repValidText("Fuck 敏感词 Cao Cao FUCK!"), "***** ***** cao cao *****!");
    EXPECT_EQ(qyUtil::repValidText("Hello 三国"), "Hello 三国");
}

}  // namespace
