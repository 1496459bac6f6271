/*
 * Checks the lookup of texts, the reading of what servers send, and the language spreadsheets
 * themselves. Lookups and tables report trouble only through the log, so the fixture collects the
 * log's lines and many tests end by asking that there are none. Tests may change g_eLanguage
 * freely, as the fixture sets it back.
 */
#include <gmock/gmock.h>

#include "base/data/Csv.h"
#include "base/text/TextTable.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "platform/Files.h"
#include "platform/Log.h"

namespace {

int count(std::string_view text, std::string_view part) {
    int found = 0;
    for (auto at = text.find(part); at != std::string_view::npos; at = text.find(part, at + 1)) ++found;
    return found;
}

// Catches the log for one test. The sink refers to this object, so the destructor must put the
// previous one back before the object goes.
struct Language : testing::Test {
    std::vector<std::string> logged;
    platform::LogSink sink = platform::setLogSink(
        [this](platform::LogLevel, std::string_view line) { logged.emplace_back(line); });

    ~Language() override {
        platform::setLogSink(sink);
        g_eLanguage = ELanguageType::zh_cn;
    }
};

TEST_F(Language, FindsTextsAndNamesTheMissing) {
    EXPECT_EQ(getStringTable(10013), "服务器维护中");
    EXPECT_EQ(getConfigTable("color.red"), "红");
    // An empty key isn't taken for a mistake: it gives an empty text and no log line. A caption
    // that isn't found is returned as it came, also silently, and upper and lower case differ.
    EXPECT_EQ(getConfigTable(""), "");
    EXPECT_EQ(getErrorCodeMap(4031), "你已被踢线！");
    EXPECT_EQ(getLayoutCaption("Annonce"), "游戏公告");
    EXPECT_EQ(getLayoutCaption("annonce"), "annonce");
    EXPECT_THAT(logged, testing::IsEmpty());

    // From here on each lookup fails and must leave one line. Only the error code falls back to
    // its number, so that the player sees something.
    EXPECT_EQ(getStringTable(10012), "");
    EXPECT_EQ(getConfigTable("no.key"), "");
    EXPECT_EQ(getErrorCodeMap(99999), "99999");
    EXPECT_THAT(logged, testing::ElementsAre("getStringTable not find id = 10012",
                                             "getConfigTable not find key = no.key",
                                             "getErrorCodeMap not find id = 99999"));
}

TEST_F(Language, ReadsServerTextsInThePlayersLanguage) {
    struct Case {
        ELanguageType language;
        Value sent;
        int id;
        std::string shown;
    };
    // "#" parts the languages, Chinese first and English second, and an empty part falls back to
    // the first. For Japanese, which has no part here, the id's text is taken, and if the id is
    // unknown, the English part. A text without "#" wins over the id. Bytes that aren't UTF-8 are
    // read as GBK.
    const std::vector<Case> cases = {
        {ELanguageType::zh_cn, "公告#Notice#more", 0, "公告"},
        {ELanguageType::en, "公告#Notice#more", 0, "Notice"},
        {ELanguageType::en, "公告#", 0, "公告"},
        {ELanguageType::en, "公告", 10013, "公告"},
        {ELanguageType::ja, "公告#Notice", 10013, "服务器维护中"},
        {ELanguageType::ja, "公告#Notice", 10012, "Notice"},
        {ELanguageType::en,
         Value::record({{"Type", "string"}, {"Data", "公告#Notice"}, {"Params", Value::list({1})}}), 0,
         "Notice"},
        {ELanguageType::zh_cn, "\xB9\xAB\xB8\xE6", 0, "公告"},
        {ELanguageType::zh_cn, Value::record({{"Type", "lang"}, {"Data", "color.red"}}), 0, "红"},
        {ELanguageType::zh_cn, Value::record({{"Type", "other"}, {"Data", "color.red"}}), 0, ""},
        {ELanguageType::zh_cn, Value(), 0, ""},
    };
    for (const Case& test : cases) {
        g_eLanguage = test.language;
        EXPECT_EQ(getLanguageServer(test.sent, test.id), test.shown);
    }
}

TEST_F(Language, FillsTheTemplateThatAServerNames) {
    const std::string key = "scrollNotify.temp.5";
    const Value colour = Value::record({{"Type", "lang"}, {"Data", "color.purple"}});
    // The parameters show each kind that can fill a template: a text, a number, a colour code that
    // stays as it is, and a nested record that is looked up first, so color.purple becomes 紫.
    const Value sent = Value::record(
        {{"Type", "lang"}, {"Data", key}, {"Params", Value::list({"赵云", 4001, "0xFF00FF", colour})}});
    EXPECT_EQ(getLanguageServer(sent), formatText(getConfigTable(key), "赵云", "4001", "0xFF00FF", "紫"));
}

/// Servers fill these in order, so no translation may change what stands where: s a text, d a number.
TEST_F(Language, TemplatesAskForWhatServersSend) {
    struct Family {
        std::string key;
        int first;
        std::vector<std::string> values;
    };
    // Each family counts its keys up from `first`, one string per key: the fourth entry, "ssss",
    // belongs to scrollNotify.temp.5 and fits the four parameters of the test above. An empty
    // string means a text without placeholders.
    const std::vector<Family> families = {
        {"scrollNotify.temp.", 2, {"sss",   "sss",   "ssd",   "ssss", "ssd",   "ss",      "sd",   "s",
                                   "sd",    "ssd",   "sss",   "sd",   "ssd",   "sd",      "sd",   "sd",
                                   "d",     "sd",    "sss",   "",     "d",     "",        "d",    "",
                                   "sss",   "ssssd", "ssssd", "ssss", "ssdss", "ssssdss", "ssss", "ssd",
                                   "sssss", "ssss",  "s",     "sdsd", "sd"}},
        {"mineWarLog.temp.", 1, {"ss", "sss", "ssss", "ssss", "ssss", "sss", "sss", "sss"}},
        {"legionWar.logtemp.type.",
         2,
         {"sssd", "sd", "sd", "sssd", "sssdd", "sssd", "sss", "sssd", "sdd", "sdd"}},
        {"crossServerLog.temp.", 1, {"ssd", "ssd", "sdss", "sdss", "sd", "sd", "ssssdss", "ssss"}},
        {"gameCommon.friendsConfig.friendsAction.action_des.",
         1,
         {"ss", "ss", "ss", "ss", "ss", "ss", "ss"}}};
    for (const Family& family : families) {
        int id = family.first;
        for (const std::string& values : family.values) {
            const std::string key = family.key + std::to_string(id++);
            const std::string& text = getConfigTable(key);
            std::string asked;
            // Takes just the character after each "%", so these templates must keep to bare %s and
            // %d: "%02d" would be noted as "0", and "%%" as "%".
            for (auto at = text.find('%'); at != text.npos; at = text.find('%', at + 1))
                asked += text[at + 1];
            EXPECT_EQ(asked, values) << key << ": " << text;
        }
    }
    // A missing key would have logged a line, so this also proves that the texts asked for nothing
    // really exist.
    EXPECT_THAT(logged, testing::IsEmpty());
}

/// What translators can't see in their spreadsheet: broken files, keys with two texts, colours without an
/// end.
TEST_F(Language, TablesAreSound) {
    // The tables are built only for what they log. Each file here is loaded by itself, while the
    // data files below go into one table, where a key repeated across files can show up.
    for (const std::string& file : spreadsheetsIn("config/language/chinese")) TextTable table({file});
    EXPECT_FALSE(getStringTable(10833).empty()) << "it lies in a feature's own file";
    const TextTable dataTexts(spreadsheetsIn("config/language/chinese/data"));
    EXPECT_THAT(logged, testing::IsEmpty());

    for (const char* folder :
         {"config/language/chinese", "config/language/chinese/data", "config/language/chinese/interface"}) {
        for (const std::string& file : spreadsheetsIn(folder)) {
            CsvReader rows(*platform::readFile(file));
            // The second column holds the text. Comparing the numbers of opening and closing tags
            // finds a colour without an end, but not tags in the wrong order.
            while (const CsvRow* row = rows.next())
                EXPECT_EQ(count((*row)[1], "[color="), count((*row)[1], "[/color]"))
                    << file << ":" << row->line;
        }
    }
}

}  // namespace
