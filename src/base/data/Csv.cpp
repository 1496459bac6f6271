/*
 * Splits the text into rows without copying cells: `next` refills one row, `cell` closes up each
 * cell within the text, and `rowGoesOn` steps over the character that ended it.
 */
#include "base/data/Csv.h"

#include "base/data/Value.h"

CsvReader::CsvReader(std::string text) : text_(std::move(text)) {
    if (text_.starts_with("\xEF\xBB\xBF")) at_ = 3;
}

const CsvRow* CsvReader::next() {
    while (at_ < text_.size()) {
        row_.line = line_;
        row_.cells.clear();
        do {
            row_.cells.push_back(cell());
        } while (rowGoesOn());
        if (brokenLine_) return nullptr;
        const bool blank = row_.cells.size() == 1 && row_.cells[0].empty();
        if (!blank) return &row_;
    }
    return nullptr;
}

/// Writes the cell back without its quotes: that never makes it longer, so the text can hold it.
std::string_view CsvReader::cell() {
    const std::size_t begin = at_;
    std::size_t end = begin;
    bool quoted = false;
    for (; at_ < text_.size(); ++at_) {
        const char next = text_[at_];
        if (next == '"') {
            // In "a""b" the first inner quote closes the cell and the second reopens it right
            // behind; only then is one quote written back.
            const bool doubled = !quoted && at_ > begin && text_[at_ - 1] == '"';
            if (doubled) text_[end++] = '"';
            quoted = !quoted;
            continue;
        }
        if (!quoted && (next == ',' || next == '\n')) break;
        // Line ends inside quotes are counted here, those that end a row in `rowGoesOn`.
        if (next == '\n') ++line_;
        text_[end++] = next;
    }
    if (quoted) brokenLine_ = row_.line;
    return trimmed({text_.data() + begin, end - begin});
}

bool CsvReader::rowGoesOn() {
    if (at_ == text_.size()) return false;
    const char passed = text_[at_++];
    if (passed == '\n') ++line_;
    return passed == ',';
}
