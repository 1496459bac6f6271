#pragma once
#include "gamebase/data/Csv.h"
#include "gamebase/data/Value.h"

// Design data tables. A table is a record, the list of its columns in file order, and its questions:
//
//     struct qyTitleRecord { int id = 0; LocText name; std::vector<int> heroes; };
//
//     class qyTitleTable final : public KeyedTable<qyTitleRecord, &qyTitleRecord::id> {
//         Columns<qyTitleRecord> columns() const override;      // {&R::id, &R::name, &R::heroes}
//     };
//     inline qyTitleTable g_TitleTable;
//
// The file is a spreadsheet's comma-separated text: a row of captions, a row of column keys, then the
// records. Cells are read by position; columns behind the last one declared are the authors' remarks.
// Whatever can't be read counts as 0, "" or an empty list and is logged with file and line.

/// A text that translators write: the table holds its key, `loadTranslate` fetches the text.
struct LocText {
    std::string key;
    std::string text;

    operator const std::string&() const { return text; }
};

using TextOfKey = std::function<std::string(const std::string& key)>;

/// Each reads a cell into a field and answers whether the cell made sense. Types of fields that aren't here
/// bring their own `readCell` with them.
bool readCell(std::string_view cell, int& into);
bool readCell(std::string_view cell, std::int64_t& into);
bool readCell(std::string_view cell, double& into);
/// True for 1 alone.
bool readCell(std::string_view cell, bool& into);
bool readCell(std::string_view cell, std::string& into);
bool readCell(std::string_view cell, LocText& into);
/// A bracketed list, nested as it may be: "[[2,0,50]]". A bare number stays a number.
bool readCell(std::string_view cell, Value& into);
/// A bracketed list of numbers. A bare number is no list and leaves the field empty.
bool readCell(std::string_view cell, std::vector<int>& into);
bool readCell(std::string_view cell, std::vector<double>& into);
/// The same, but a bare number is a list of one.
struct OneOrMore : std::vector<int> {};
bool readCell(std::string_view cell, OneOrMore& into);
template <class E>
requires std::is_enum_v<E>
bool readCell(std::string_view cell, std::vector<E>& into) {
    std::vector<int> numbers;
    const bool sensible = readCell(cell, numbers);
    into.clear();
    for (const int number : numbers) into.push_back(static_cast<E>(number));
    return sensible;
}
template <class E>
requires std::is_enum_v<E>
bool readCell(std::string_view cell, E& into) {
    int number = 0;
    const bool sensible = readCell(cell, number);
    into = static_cast<E>(number);
    return sensible;
}

/// Columns that the records don't keep.
struct Unread {
    std::size_t count = 1;
};

/// Columns in repeating groups: the first element of each array member, then the second of each, and so on.
template <class... Members>
struct Groups {
    std::tuple<Members...> members;
    explicit Groups(Members... each) : members(each...) {}
};

template <class Record>
class Columns;

/// Columns in repeating groups, each of which fills an element of an array of records.
template <class Record, class Part, std::size_t Count>
struct RecordParts {
    std::array<Part, Count> Record::*member;
    Columns<Part> columns;
};

/// The columns of a table in file order. Mostly these are members of its record, whose types say how a cell
/// reads; an array member stands for as many columns. A function takes a cell that needs more than that.
template <class Record>
class Columns {
public:
    using Read = std::function<bool(std::string_view cell, Record& into)>;

    template <class... Each>
    Columns(Each... column) {
        (add(std::move(column)), ...);
    }

    std::size_t size() const { return reads_.size(); }

    /// Fills a record and answers the number of the first column that made no sense, 0 when all did.
    std::size_t read(const CsvRow& row, Record& into) const {
        std::size_t senseless = 0;
        for (std::size_t i = 0; i < reads_.size(); ++i) {
            if (reads_[i] && !reads_[i](row[i], into) && !senseless) senseless = i + 1;
        }
        return senseless;
    }

    void translate(Record& record, const TextOfKey& textOf) const {
        for (const auto& textIn : texts_) {
            LocText& text = textIn(record);
            text.text = textOf(text.key);
        }
    }

private:
    template <class Type>
    void add(Type Record::*member) {
        addField([member](Record& record) -> Type& { return record.*member; });
    }
    template <class Type, std::size_t Count>
    void add(std::array<Type, Count> Record::*member) {
        for (std::size_t i = 0; i < Count; ++i) addElement(member, i);
    }
    template <std::size_t Count, class... Types>
    void add(Groups<std::array<Types, Count> Record::*...> groups) {
        for (std::size_t i = 0; i < Count; ++i) {
            std::apply([&](auto... member) { (addElement(member, i), ...); }, groups.members);
        }
    }
    template <class Part, std::size_t Count>
    void add(RecordParts<Record, Part, Count> parts) {
        for (std::size_t i = 0; i < Count; ++i) {
            for (const auto& read : parts.columns.reads_) {
                reads_.push_back([member = parts.member, i, read](std::string_view cell, Record& into) {
                    return read(cell, (into.*member)[i]);
                });
            }
        }
    }
    void add(Unread unread) { reads_.resize(reads_.size() + unread.count); }
    void add(Read read) { reads_.push_back(std::move(read)); }

    template <class Type, std::size_t Count>
    void addElement(std::array<Type, Count> Record::*member, std::size_t i) {
        addField([member, i](Record& record) -> Type& { return (record.*member)[i]; });
    }
    template <class Field>
    void addField(Field fieldOf) {
        reads_.push_back(
            [fieldOf](std::string_view cell, Record& into) { return readCell(cell, fieldOf(into)); });
        if constexpr (std::is_same_v<decltype(fieldOf(std::declval<Record&>())), LocText&>)
            texts_.push_back(fieldOf);
    }

    template <class Whole>
    friend class Columns;

    std::vector<Read> reads_;
    std::vector<std::function<LocText&(Record&)>> texts_;
};

/// A table as the data configuration sees it.
class DataTable {
public:
    virtual ~DataTable() = default;

    /// Adds the rows of the file `<path>.csv` to those that are there.
    void load(const std::string& path);
    /// The same from text; the file's name is for the log.
    void loadText(std::string text, const std::string& file);
    /// Fetches the text of every text key.
    virtual void loadTranslate(const TextOfKey& textOf) = 0;

protected:
    virtual std::size_t columnCount() const = 0;
    /// Keeps a row's record and says what was wrong with the row, if anything.
    virtual std::string addRow(const CsvRow& row) = 0;
    /// Builds what needs all rows.
    virtual void afterLoad() {}
};

/// A table whose records stand in a list, in file order unless `afterLoad` sorts them.
template <class Record>
class ListTable : public DataTable {
public:
    const std::vector<Record>& records() const { return records_; }

    void loadTranslate(const TextOfKey& textOf) override {
        for (Record& record : records_) columnsOnce().translate(record, textOf);
    }

protected:
    virtual Columns<Record> columns() const = 0;

    std::size_t columnCount() const override { return columnsOnce().size(); }
    std::string addRow(const CsvRow& row) override {
        const std::size_t senseless = columnsOnce().read(row, records_.emplace_back());
        return senseless ? fmt::format("column {} can't hold \"{}\"", senseless, row[senseless - 1]) : "";
    }

    std::vector<Record> records_;

private:
    const Columns<Record>& columnsOnce() const {
        if (!columns_) columns_ = columns();
        return *columns_;
    }
    mutable std::optional<Columns<Record>> columns_;
};

/// A table whose records are found by one or two of their numbers. Of two rows with one key the later counts.
/// Records stay where they are once all files are loaded.
template <class Record, auto... Keys>
class KeyedTable : public ListTable<Record> {
    static_assert(sizeof...(Keys) == 1 || sizeof...(Keys) == 2);
    template <auto Key>
    using TypeOf = std::remove_cvref_t<decltype(std::declval<Record>().*Key)>;

public:
    const Record* getRecord(TypeOf<Keys>... key) const {
        const auto found = places_.find(pack(key...));
        return found == places_.end() ? nullptr : &this->records_[found->second];
    }

protected:
    /// Puts the records in another order than the file's.
    template <class By>
    void sortRecords(By by) {
        std::ranges::stable_sort(this->records_, {}, by);
        for (std::size_t place = 0; place < this->records_.size(); ++place) {
            places_[pack(this->records_[place].*Keys...)] = place;
        }
    }

    std::string addRow(const CsvRow& row) override {
        std::string fault = ListTable<Record>::addRow(row);
        Record& added = this->records_.back();
        const auto [place, isNew] = places_.try_emplace(pack(added.*Keys...), this->records_.size() - 1);
        if (isNew) return fault;
        this->records_[place->second] = std::move(added);
        this->records_.pop_back();
        return fault.empty() ? "replaces an earlier row with the same key" : fault;
    }

private:
    static std::uint64_t pack(TypeOf<Keys>... key) {
        std::uint64_t packed = 0;
        ((packed = packed << 32 | static_cast<std::uint32_t>(key)), ...);
        return packed;
    }

    std::unordered_map<std::uint64_t, std::size_t> places_;
};
