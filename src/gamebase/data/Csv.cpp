/*
 * Reads comma-separated text row by row, with quoted cells that may hold commas, quotes and line
 * breaks. Cells are views into the reader's own text, and next reuses one row, so a row holds only
 * until the following call.
 */
#include "gamebase/data/Csv.h"

CsvReader::CsvReader(std::string text) : text_(std::move(text)) {
    // Skips the UTF-8 byte order mark, which would otherwise stick to the first cell.
    if (text_.starts_with("\xEF\xBB\xBF")) at_ = 3;
}

const CsvRow* CsvReader::next() {
    while (at_ < text_.size()) {
        row_.line = line_;
        row_.cells.clear();
        do {
            // After a comma at the very end of the text there is still one empty cell to add.
            row_.cells.push_back(at_ < text_.size() && text_[at_] == '"' ? quotedCell() : plainCell());
        } while (rowGoesOn());
        if (brokenLine_) return nullptr;
        const bool blank = row_.cells.size() == 1 && row_.cells[0].empty();
        if (!blank) return &row_;
    }
    return nullptr;
}

std::string_view CsvReader::plainCell() {
    const std::size_t begin = at_;
    while (at_ < text_.size() && text_[at_] != ',' && text_[at_] != '\n') ++at_;
    std::string_view cell(text_.data() + begin, at_ - begin);
    if (cell.ends_with('\r')) cell.remove_suffix(1);
    return cell;
}

/// Writes the cell back without its quotes: that never makes it longer, so the text can hold it.
std::string_view CsvReader::quotedCell() {
    const std::size_t begin = at_;
    std::size_t end = begin;
    while (++at_ < text_.size()) {
        const bool quote = text_[at_] == '"';
        // A doubled quote stands for one: "a""b" is written back as a"b. Any other quote ends the
        // cell.
        if (quote && (++at_ == text_.size() || text_[at_] != '"')) return {text_.data() + begin, end - begin};
        if (text_[at_] == '\n') ++line_;
        text_[end++] = text_[at_];
    }
    // The quote was never closed; the row's first line is noted, and next then gives up.
    brokenLine_ = row_.line;
    return {};
}

bool CsvReader::rowGoesOn() {
    while (at_ < text_.size()) {
        const char passed = text_[at_++];
        if (passed == ',') return true;
        // Passes over what stands between a closing quote and the next comma or line end, such as
        // a carriage return.
        if (passed != '\n') continue;
        ++line_;
        return false;
    }
    return false;
}
