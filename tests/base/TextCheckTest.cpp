/*
 * Checks the filters for typed text: one drops characters, two judge whether a text or a name is
 * allowed, and one masks words in chat. Much of it guards against false alarms, since Chinese has
 * no blanks to show where a word begins.
 */
#include <gmock/gmock.h>

#include "base/data/Csv.h"
#include "base/text/TextCheck.h"
#include "platform/Files.h"

namespace {

TEST(TextCheck, KeepsLettersDigitsAndChineseCharacters) {
    // The third case tries both ends of the range U+4E00 to U+9FA5 with the neighbour just outside
    // each. The last holds two characters cut short, whose bytes must go without taking the "A"
    // along.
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

TEST(TextCheck, ANameHoldsNoSensitiveWordAnywhere) {
    for (const char* refused : {"变态杀手", "大麻", "关羽大麻", "", "关羽!"})
        EXPECT_FALSE(qyUtil::isName(refused));
    for (const char* allowed : {"常山赵子龙", "Zhao Yun"}) EXPECT_TRUE(qyUtil::isName(allowed));
    // Names are judged more strictly than talk: the same word makes 变态杀手 a refused name.
    EXPECT_TRUE(qyUtil::isValidText("这个技能太变态了")) << "a comment";
}

TEST(TextCheck, MasksEverySensitiveWord) {
    // Each word becomes five stars whatever its length, and a text with a match comes back in
    // lower case. Without a match it keeps its capitals, as the next line shows.
    EXPECT_EQ(qyUtil::repValidText("Fuck 敏感词 Cao Cao FUCK!"), "***** ***** cao cao *****!");
    EXPECT_EQ(qyUtil::repValidText("Hello 三国"), "Hello 三国");
}

TEST(TextCheck, LeavesOrdinaryTalkAlone) {
    // Listed words turn up inside harmless ones: 大麻烦 contains 大麻, which is refused in a name
    // above.
    for (const std::string talk :
         {"哪一关刷金币最快？", "在虎牢关口交战吧", "左边路口交给我", "惹上大麻烦了", "个性交友",
          "这个技能太变态了", "古代练兵的地方", "士气枪兵加成", "让银枪支援我", "整套现在多少钱",
          "华佗能解毒品质又高", "紫色情报", "我各自残血了"})
        EXPECT_EQ(qyUtil::repValidText(talk), talk);
}

TEST(TextCheck, MasksEachListedWordAsAWhole) {
    const std::string list = platform::readFile("config/chat/sensitive.csv").value_or("");
    CsvReader rows(list);
    int words = 0;
    for (; const CsvRow* row = rows.next(); ++words)
        EXPECT_EQ(qyUtil::repValidText((*row)[0]), "*****") << (*row)[0];
    // Without this, a list that is missing or empty would pass, as the loop would check nothing.
    EXPECT_GT(words, 100);
}

}  // namespace
