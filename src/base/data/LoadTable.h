#pragma once
#include <boost/pfr/core.hpp>

#include "base/data/Csv.h"
#include "base/data/CsvTable.h"

// Fills design data tables from their files: a spreadsheet's comma-separated text with a row of captions, a
// row of column keys, then the records. Cells are read by position; columns behind the last one that the
// record knows are the authors' remarks, and a row without a first cell is none. Whatever can't be read
// counts as 0, "" or an empty list and is logged with file and line.

/// Where the cells of a column go in a record.
struct Column {
    bool (*read)(std::string_view cell, void* field) = nullptr;
    std::size_t offset = 0;
    /// What translators write, and what stands in the table itself.
    bool isLocText = false;
    bool isText = false;
};

/// Finds the columns of a record by looking at an empty one.
class ColumnList {
public:
    template <class Record>
    static const ColumnList& of() {
        static const ColumnList columns{Record()};
        return columns;
    }

    const Column* begin() const { return columns_.data(); }
    const Column* end() const { return columns_.data() + columns_.size(); }
    std::size_t size() const { return columns_.size(); }

private:
    template <class Record>
    explicit ColumnList(const Record& sample) : sample_(&sample) {
        add(sample);
    }

    template <class Field>
    void add(const Field& field) {
        if constexpr (requires(Field& into) { readCell("", into); }) {
            addColumn(&field, {&readField<Field>, 0, std::is_same_v<Field, LocText>,
                               std::is_same_v<Field, std::string>});
        } else if constexpr (requires { field.begin(); }) {
            for (const auto& element : field) add(element);
        } else {
            boost::pfr::for_each_field(field, [&](const auto& member) { add(member); });
        }
    }
    template <class Field>
    static bool readField(std::string_view cell, void* field) {
        return readCell(cell, *static_cast<Field*>(field));
    }
    void addColumn(const void* field, Column column);

    const void* sample_;
    std::vector<Column> columns_;
};

using TextOfKey = std::function<std::string(const std::string& key)>;

/// Fills one table.
class TableLoader {
public:
    template <class Table, class = typename Table::Record>
    explicit TableLoader(Table& table) : table_(&table), way_(wayInto<Table>()) {}

    /// Adds the rows of the file `<path>.csv` to those that are there.
    void load(const std::string& path) const;
    /// The same from text; the file's name is for the log.
    void loadText(std::string text, const std::string& file) const;
    /// Fetches the text of every text key.
    void translate(const TextOfKey& textOfKey) const;
    /// The texts that stand in the table itself: pictures, sounds and the like.
    void forEachText(const std::function<void(const std::string& text)>& visit) const;

private:
    /// The way into a table of any type. These few functions are all that is compiled anew for each.
    struct Way {
        const ColumnList& (*columns)();
        std::size_t (*count)(void* table);
        void* (*record)(void* table, std::size_t place);
        void (*add)(void* table);
        void (*dropLast)(void* table);
        void (*afterLoad)(void* table);
        // Null for tables without keys.
        KeyIndex& (*places)(void* table) = nullptr;
        std::uint64_t (*keyOf)(const void* record) = nullptr;
    };

    template <class Table>
    static const Way& wayInto() {
        using Record = typename Table::Record;
        static constexpr auto in = [](void* table) -> auto& { return *static_cast<Table*>(table); };
        static const Way way = [] {
            Way found = {
                &ColumnList::of<Record>,
                [](void* table) { return in(table).records_.size(); },
                [](void* table, std::size_t place) -> void* { return &in(table).records_[place]; },
                [](void* table) { in(table).records_.emplace_back(); },
                [](void* table) { in(table).records_.pop_back(); },
                [](void* table) { static_cast<ListTable<Record>&>(in(table)).afterLoad(); },
            };
            if constexpr (requires(Table& table) { table.places_; }) {
                found.places = [](void* table) -> KeyIndex& { return in(table).places_; };
                found.keyOf = [](const void* record) {
                    return Table::keyOf(*static_cast<const Record*>(record));
                };
            }
            return found;
        }();
        return way;
    }

    /// Shows the field of every record in every column of a kind.
    void forEachField(bool Column::* kind, const std::function<void(void* field)>& visit) const;
    /// Keeps a row's record and says what was wrong with the row, if anything.
    std::string addRow(const CsvRow& row) const;

    void* table_;
    const Way& way_;
};
