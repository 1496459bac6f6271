#pragma once
#include <string>
#include <string_view>
#include <vector>

/// A row of comma-separated text. Cells past its end read as empty.
struct CsvRow {
    int line = 0;
    std::vector<std::string_view> cells;

    std::string_view operator[](std::size_t column) const {
        return column < cells.size() ? cells[column] : std::string_view();
    }
};

/// Reads comma-separated text as spreadsheets write it, row after row. Cells in double quotes may hold
/// commas, line ends and doubled quotes; blanks around a cell don't count. The cells of a row point into the
/// reader's text and live as long as it does.
class CsvReader {
public:
    explicit CsvReader(std::string text);

    /// The next row that isn't blank, valid until the following call; nothing at the end of the text.
    const CsvRow* next();
    /// The line of the row whose last cell opens a quote that never closes; 0 when all is well.
    int brokenLine() const { return brokenLine_; }

private:
    std::string_view cell();
    bool rowGoesOn();

    std::string text_;
    std::size_t at_ = 0;
    int line_ = 1;
    int brokenLine_ = 0;
    CsvRow row_;
};
