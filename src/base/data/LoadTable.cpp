/*
 * Fills tables of any type from comma-separated text without knowing the record's type. A column
 * is an offset into the record plus a function that reads a cell into that spot, and `way_` has
 * the functions that reach into the table. Each row is appended as a record, filled, and in tables
 * with keys merged into an earlier record of the same key. Once the rows are through, the table
 * gets its `afterLoad`. The translating and visiting methods then walk the loaded records column
 * by column.
 */
#include "base/data/LoadTable.h"

#include "platform/Files.h"
#include "platform/Log.h"

namespace {

void* fieldOf(void* record, const Column& column) { return static_cast<std::byte*>(record) + column.offset; }

/// Answers what was wrong with the row, if anything.
std::string fill(void* record, const CsvRow& row, const ColumnList& columns) {
    std::size_t number = 0;
    std::size_t senseless = 0;
    for (const Column& column : columns) {
        const std::string_view cell = row[number++];
        // `number` already counts from 1 here, which leaves 0 to mean no fault. Only the first
        // fault is kept, but the remaining cells are still read. If the third cell fails, the
        // message names column 3 and shows row[2].
        if (!column.read(cell, fieldOf(record, column)) && !senseless) senseless = number;
    }
    return senseless ? fmt::format("column {} can't hold \"{}\"", senseless, row[senseless - 1]) : "";
}

}  // namespace

// The distance from the sample's start is the same in every record of the type, provided that the
// field lies within the record itself.
void ColumnList::addColumn(const void* field, Column column) {
    const auto offset = static_cast<const std::byte*>(field) - static_cast<const std::byte*>(sample_);
    column.offset = static_cast<std::size_t>(offset);
    columns_.push_back(column);
}

void TableLoader::load(const std::string& path) const {
    const std::string file = path + ".csv";
    if (auto text = platform::readFile(file)) return loadText(std::move(*text), file);
    platform::logWarning("{}: no such table", file);
}

void TableLoader::loadText(std::string text, const std::string& file) const {
    // An empty fault logs nothing, so the answer of `addRow` can be passed on as it is.
    const auto complain = [&](int line, const std::string& fault) {
        if (!fault.empty()) platform::logWarning("{}:{}: {}", file, line, fault);
    };
    const std::size_t width = way_.columns().size();
    CsvReader reader(std::move(text));
    reader.next();
    const CsvRow* keys = reader.next();
    if (keys && keys->cells.size() < width)
        complain(keys->line, fmt::format("{} columns where {} are read", keys->cells.size(), width));
    while (const CsvRow* row = reader.next()) {
        if (!(*row)[0].empty()) complain(row->line, addRow(*row));
    }
    if (reader.brokenLine()) complain(reader.brokenLine(), "a quote never closes");
    // Runs even after a broken quote, for the rows that were read before it.
    way_.afterLoad(table_);
}

std::string TableLoader::addRow(const CsvRow& row) const {
    // The count before adding is the new record's position. Positions are kept instead of
    // pointers, since adding may move the records.
    const std::size_t place = way_.count(table_);
    way_.add(table_);
    const std::string fault = fill(way_.record(table_, place), row, way_.columns());
    if (!way_.keyOf) return fault;

    KeyIndex& places = way_.places(table_);
    // The key is computed from the filled record, which is why the row has to be added before a
    // duplicate can be noticed.
    const std::uint64_t key = way_.keyOf(way_.record(table_, place));
    const std::size_t* earlier = places.find(key);
    if (!earlier) {
        places.set(key, place);
        return fault;
    }
    // The earlier record keeps its place and is filled again, then the new one at the end goes, so
    // the positions in `places` stay right. With the keys 5, 7, 5 the third row is read into
    // record 0 and record 2 is dropped.
    fill(way_.record(table_, *earlier), row, way_.columns());
    way_.dropLast(table_);
    return fault.empty() ? "replaces an earlier row with the same key" : fault;
}

// Replaces the text but keeps the key, so it can be repeated with other texts.
void TableLoader::translate(const TextOfKey& textOfKey) const {
    forEachField(&Column::isLocText, [&](void* field) {
        auto& text = *static_cast<LocText*>(field);
        text.text = textOfKey(text.key);
    });
}

void TableLoader::forEachText(const std::function<void(const std::string&)>& visit) const {
    forEachField(&Column::isText, [&](void* field) { visit(*static_cast<const std::string*>(field)); });
}

// `kind` picks which flag of `Column` decides, so one loop serves both callers.
void TableLoader::forEachField(bool Column::* kind, const std::function<void(void*)>& visit) const {
    for (const Column& column : way_.columns()) {
        if (!(column.*kind)) continue;
        for (std::size_t place = 0; place < way_.count(table_); ++place)
            visit(fieldOf(way_.record(table_, place), column));
    }
}
