/*
 * Checks the CSV reader from single lines up to whole files: how cells are unquoted and trimmed,
 * how lines are counted, and how rows become records.
 */
#include <gmock/gmock.h>

#include <cstdio>
#include <fstream>

#include "base/data/Csv.h"
#include "base/data/LoadCsv.h"

namespace {

using testing::ElementsAre;

TEST(Csv, ReadsCellsAsSpreadsheetsWriteThem) {
    // Quotes may open in the middle of a cell, and a doubled quote stands for one. Blanks at the
    // ends go even when they were quoted, yet the blank between two literal quotes stays.
    const std::vector<std::pair<std::string, CsvCells>> cases = {
        {"a, b ,", {"a", "b", ""}},
        {R"("c,d","say ""hi""",""" ""","")", {"c,d", "say \"hi\"", "\" \"", ""}},
        {R"(ab"c,d"ef)", {"abc,def"}},
        {R"(" padded ")", {"padded"}},
        {"", {""}},
    };
    for (const auto& [line, cells] : cases) EXPECT_EQ(LoadCsvLine(line), cells) << line;
    EXPECT_FALSE(LoadCsvLine("a,\"open"));
}

TEST(Csv, CountsLinesInsideCells) {
    CsvReader rows("\xEF\xBB\xBFone,\"two\nlines\"\r\n\r\nthree\n\"open");
    EXPECT_THAT(rows.next()->cells, ElementsAre("one", "two\nlines"));
    const CsvRow* third = rows.next();
    EXPECT_THAT(third->cells, ElementsAre("three"));
    EXPECT_EQ(third->line, 4);
    // Reading past the last cell gives an empty text.
    EXPECT_EQ((*third)[7], "");
    EXPECT_EQ(rows.next(), nullptr);
    EXPECT_EQ(rows.brokenLine(), 5);
}

TEST(Csv, LoadsFilesWithoutADeclaration) {
    const std::string path = testing::TempDir() + "loadcsv.csv";
    // The unclosed quote costs only its own row; reading resumes on the next line.
    std::ofstream(path) << "Number,Text\r\nid,name\r\n\r\n12,0.0\r\n\"open,1\r\n0,abc\r\n-1, 7\r\n";
    EXPECT_THAT(LoadCsv(path), ElementsAre(CsvCells{"Number", "Text"}, CsvCells{"id", "name"},
                                           CsvCells{"12", "0.0"}, CsvCells{"0", "abc"}, CsvCells{"-1", "7"}));
    std::ofstream(path) << "Number,Text\nid,name\n12,0.0\n0,abc\n-1, 7\n";
    // The second row names the fields. Whole numbers become numbers, while "0.0" stays a text.
    EXPECT_THAT(LoadCsvData(path), ElementsAre(Value::record({{"id", 12}, {"name", "0.0"}}),
                                               Value::record({{"id", 0}, {"name", "abc"}}),
                                               Value::record({{"id", -1}, {"name", 7}})));
    std::remove(path.c_str());
}

}  // namespace
