/*
 * Loads comma-separated files either as bare cells or as records named by a row of keys. For bare
 * cells the text is cut at line ends and each line gets its own reader, so a quoted cell can't
 * span lines; for records one reader runs through the whole text. A file that can't be read is
 * logged and counts as empty.
 */
#include "base/data/LoadCsv.h"

#include "base/data/Csv.h"
#include "base/data/xkSerialize.h"
#include "platform/Files.h"
#include "platform/Log.h"

namespace {

std::string contentOf(const std::string& path) {
    const auto content = platform::readFile(path);
    if (!content) platform::logError("{} can't be read", path);
    return content.value_or("");
}

// Of the cells that come out as zero only a plain "0" becomes a number; "0.0" stays a text.
Value numberOrText(std::string_view cell) {
    const Value number = xkUnserialize(cell);
    return number.isNumber() && (number.number() != 0 || cell == "0") ? number : Value(cell);
}

}  // namespace

std::optional<CsvCells> LoadCsvLine(std::string_view line) {
    CsvReader rows{std::string(line)};
    const CsvRow* row = rows.next();
    if (rows.brokenLine()) return std::nullopt;
    return row ? CsvCells(row->cells.begin(), row->cells.end()) : CsvCells{""};
}

std::vector<CsvCells> LoadCsv(const std::string& path) {
    const std::string content = contentOf(path);
    std::vector<CsvCells> rows;
    for (const std::string_view line : split(content, "\r\n"))
        if (auto cells = LoadCsvLine(line)) rows.push_back(*std::move(cells));
    return rows;
}

Value::List LoadCsvData(const std::string& path) {
    CsvReader rows(contentOf(path));
    rows.next();
    const CsvRow* row = rows.next();
    const CsvCells keys = row ? CsvCells(row->cells.begin(), row->cells.end()) : CsvCells();
    Value::List records;
    while ((row = rows.next())) {
        Value& record = records.emplace_back(Value::record());
        // Short rows leave the last members absent, and cells beyond the keys are dropped.
        const std::size_t columns = std::min(keys.size(), row->cells.size());
        for (std::size_t i = 0; i < columns; ++i) record.set(keys[i], numberOrText(row->cells[i]));
    }
    return records;
}

// The pieces point into `text`, which must outlive them. In "a\r\n\r\nb" the search skips all four
// separators at once and gives "a" and "b".
std::vector<std::string_view> split(std::string_view text, std::string_view separators) {
    std::vector<std::string_view> pieces;
    for (std::size_t at = 0; (at = text.find_first_not_of(separators, at)) != std::string_view::npos;) {
        const std::size_t end = std::min(text.find_first_of(separators, at), text.size());
        pieces.push_back(text.substr(at, end - at));
        at = end;
    }
    return pieces;
}
