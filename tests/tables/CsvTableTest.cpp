/*
 * Loads small tables from text and checks what becomes of each cell, and of rows that are broken.
 * A record with varied field types stands in for the real ones, and a sink catches the log so that
 * the messages can be compared word for word. Cells go to fields by position. A bad cell or row is
 * reported, and loading goes on with what is left.
 */
#include <gmock/gmock.h>

#include "base/data/LoadTable.h"
#include "platform/Log.h"
#include "tests/Warnings.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

enum class Grade { None, Low, High };

// The order of the fields is the order of the columns. Adding or moving one shifts those behind
// it, so kHead and the rows below must change along with it.
struct TitleRecord {
    int id = 0;
    LocText name;
    double share = 0;
    bool open = false;
    Grade grade{};
    std::string remark;
    struct Skill {
        int id = 0;
        int level = 0;
    };
    // Takes four columns, id and level for each of two skills, which brings the record to twelve.
    Columns<Skill, 2> skills;
    std::vector<int> heroes;
    Value awards;
};
using TitleTable = KeyedTable<&TitleRecord::id>;

/// Everything that the log says while it lives.
class LogLines {
public:
    // The sink captures this object, so it must stay where it was made until the destructor has
    // put the earlier sink back.
    LogLines()
        : before_(platform::setLogSink([this](auto, std::string_view line) { lines.emplace_back(line); })) {}
    ~LogLines() { platform::setLogSink(before_); }
    // Declared ahead of before_, so that it already exists when the sink is set and the first line
    // may arrive.
    std::vector<std::string> lines;

private:
    platform::LogSink before_;
};

const std::string kHead =
    "\xEF\xBB\xBF编号,名称,比例,开启,等级,备注,技能,等级,技能,等级,武将,奖励\r\n"
    "id,name,share,open,grade,rem,skill1,level1,skill2,level2,heroes,awards\r\n";

TEST(CsvTable, ReadsCellsByPosition) {
    TitleTable table;
    TableLoader(table).loadText(
        kHead + "7,title.name.7,0.9,1,2,\"any, \"\"text\"\"\",10,1,20,2,\"[1552,1943]\",\"[[2,0,50]]\"\r\n",
        "titles");

    const auto* title = table.getRecord(7);
    ASSERT_TRUE(title);
    EXPECT_EQ(title->name.key, "title.name.7");
    EXPECT_EQ(title->share, 0.9);
    EXPECT_TRUE(title->open);
    EXPECT_EQ(title->grade, Grade::High);
    // Quotes protect the comma, and a doubled quote inside them stands for one.
    EXPECT_EQ(title->remark, "any, \"text\"");
    EXPECT_EQ(title->skills[1].id, 20);
    EXPECT_EQ(title->skills[1].level, 2);
    EXPECT_THAT(title->heroes, ElementsAre(1552, 1943));
    EXPECT_EQ(title->awards[0][2].integer(), 50);
    EXPECT_EQ(table.getRecord(8), nullptr);
}

TEST(CsvTable, NamesBrokenRowsAndUsesWhatIsLeft) {
    LogLines log;
    TitleTable table;
    TableLoader(table).loadText(kHead +
                                    "1,first,abc,2,0,,,,,,5,\n"
                                    ",no id,1\n"
                                    "\n"
                                    "2,short\n"
                                    "3,\"two\nlines\",,,,,,,,,\"[1,\",\n"
                                    "1,again\n"
                                    "4,\"never closed,1,1\n"
                                    "5,lost,1,1\n",
                                "titles.csv");

    EXPECT_THAT(log.lines, ElementsAre("titles.csv:3: column 3 can't hold \"abc\"",
                                       "titles.csv:7: column 11 can't hold \"[1,\"",
                                       "titles.csv:9: replaces an earlier row with the same key",
                                       "titles.csv:10: a quote never closes"));
    // Rows 1, 2 and 3 remain. The quote opened in row 4 swallows row 5 too, so neither is stored.
    ASSERT_EQ(table.records().size(), 3u);
    EXPECT_EQ(table.getRecord(1)->name.key, "again");
    // Cells that a short row lacks leave their fields at the defaults.
    EXPECT_EQ(table.getRecord(2)->share, 0);
    EXPECT_EQ(table.getRecord(3)->name.key, "two\nlines");
    EXPECT_THAT(table.getRecord(3)->heroes, IsEmpty());
}

TEST(CsvTable, TellsFlagsAndListsFromNumbers) {
    TitleTable table;
    TableLoader(table).loadText(kHead + "1,,-1,2,,,,,,,5,5\n2,,+0.0,0,,,,,,,[],[]\n", "titles");

    EXPECT_EQ(table.getRecord(1)->share, -1);
    // A 2 doesn't count as true in a flag column.
    EXPECT_FALSE(table.getRecord(1)->open);
    // The same 5 stands in the last two columns. The list of heroes can't use a bare number and
    // stays empty, while awards takes any JSON value and keeps it.
    EXPECT_THAT(table.getRecord(1)->heroes, IsEmpty());
    EXPECT_EQ(table.getRecord(1)->awards.integer(), 5);
    EXPECT_TRUE(table.getRecord(2)->awards.isList());
}

TEST(CsvTable, JoinsFilesAndFetchesTexts) {
    // The rows of the second file replace those of the first, and the warning names the later one.
    expectWarning("second:3: replaces an earlier row");
    TitleTable table;
    TableLoader(table).loadText(kHead + "1,a\n2,b\n", "first");
    TableLoader(table).loadText(kHead + "2,c\n3,\n", "second");
    // Looks up a text for each key and leaves the key itself as it was, as row 2 shows.
    TableLoader(table).translate([](const std::string& key) { return key.empty() ? "" : "text of " + key; });

    EXPECT_EQ(table.records().size(), 3u);
    EXPECT_EQ(table.getRecord(2)->name.key, "c");
    EXPECT_EQ(table.getRecord(2)->name.text, "text of c");
    EXPECT_EQ(table.getRecord(3)->name.text, "");
}

TEST(CsvTable, SaysWhenItsFileIsMissingOrTooNarrow) {
    LogLines log;
    TitleTable table;
    TableLoader(table).load("config/no/such/table");
    TableLoader(table).loadText("a,b\nid,name\n1,x\n", "narrow");

    EXPECT_THAT(log.lines, ElementsAre("config/no/such/table.csv: no such table",
                                       "narrow:2: 2 columns where 12 are read"));
    // Too few columns only bring a message; the row is still loaded with what it has.
    EXPECT_TRUE(table.getRecord(1));
}

}  // namespace
