#pragma once
#include <boost/unordered/unordered_flat_map.hpp>
#include <deque>

#include "base/data/Value.h"

// Design data tables. A table's record has the columns of its file as members, in the file's order:
//
//     struct qyTitleRecord {
//         int id = 0;
//         LocText name;
//         std::vector<int> heroes;
//     };
//     inline KeyedTable<&qyTitleRecord::id> g_TitleTable;
//
// The types say how a cell reads. `Columns<int, 3>` are three columns side by side, and a struct in their
// place makes a repeating group of columns. A table that answers more than "the record of this key" is a
// class derived from its KeyedTable or ListTable. LoadTable.h fills tables from their files.

/// A text that translators write: the table holds its key, the text is fetched when all tables are there.
struct LocText {
    std::string key;
    std::string text;

    operator const std::string&() const { return text; }
};

/// A flag that every number but 0 sets; a plain bool is set by 1 alone.
struct AnyNumber {
    bool set = false;

    operator bool() const { return set; }
};

/// As many like columns side by side.
template <class Type, std::size_t Count>
struct Columns : std::array<Type, Count> {
    Columns() : std::array<Type, Count>() {}

    /// Counted from 1; an empty one outside of them.
    const Type& number(int number) const {
        static const Type none{};
        return number >= 1 && number <= static_cast<int>(Count)
                   ? (*this)[static_cast<std::size_t>(number - 1)]
                   : none;
    }
};

/// Each reads a cell into a field and answers whether the cell made sense. Types of fields that aren't here
/// bring their own `readCell` with them.
bool readCell(std::string_view cell, int& into);
bool readCell(std::string_view cell, std::int64_t& into);
bool readCell(std::string_view cell, double& into);
/// An empty cell leaves it without a value.
bool readCell(std::string_view cell, std::optional<double>& into);
bool readCell(std::string_view cell, bool& into);
bool readCell(std::string_view cell, AnyNumber& into);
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

/// A table whose records stand in a list, in file order unless `afterLoad` sorts them. Records stay where
/// they are once all files are loaded.
template <class RecordType>
class ListTable {
public:
    using Record = RecordType;
    using Records = std::deque<Record>;
    using List = std::vector<const Record*>;

    virtual ~ListTable() = default;

    const Records& records() const { return records_; }

    /// The records whose member has that value.
    template <class Type>
    List having(Type Record::* member, const std::type_identity_t<Type>& value) const {
        return having([&](const Record& record) { return record.*member == value; });
    }
    /// The records that pass a test.
    template <class Test>
    List having(const Test& test) const {
        List found;
        for (const Record& record : records_) {
            if (test(record)) found.push_back(&record);
        }
        return found;
    }
    /// The first record whose member has that value, null when there is none.
    template <class Type>
    const Record* first(Type Record::* member, const std::type_identity_t<Type>& value) const {
        for (const Record& record : records_) {
            if (record.*member == value) return &record;
        }
        return nullptr;
    }
    /// The highest value of a member, at least the one given.
    int highest(int Record::* member, int atLeast = 0) const {
        for (const Record& record : records_) atLeast = std::max(atLeast, record.*member);
        return atLeast;
    }

protected:
    friend class TableLoader;

    /// Builds what needs all rows; called after every file.
    virtual void afterLoad() {}

    Records records_;
};

/// The places of keys in a list.
class KeyIndex {
public:
    const std::size_t* find(std::uint64_t key) const;
    void set(std::uint64_t key, std::size_t place);

private:
    boost::unordered_flat_map<std::uint64_t, std::size_t> places_;
};

template <class>
struct MemberOf;
template <class RecordType, class Field>
struct MemberOf<Field RecordType::*> {
    using Record = RecordType;
    using Type = Field;
};

/// A table whose records are found by one or two of their numbers. Of two rows with one key the later counts.
template <auto Key, auto... More>
class KeyedTable : public ListTable<typename MemberOf<decltype(Key)>::Record> {
    static_assert(sizeof...(More) <= 1);
    template <auto Member>
    using TypeOf = typename MemberOf<decltype(Member)>::Type;

public:
    using Record = typename MemberOf<decltype(Key)>::Record;

    const Record* getRecord(TypeOf<Key> key, TypeOf<More>... more) const {
        const std::size_t* place = places_.find(pack(key, more...));
        return place ? &this->records_[*place] : nullptr;
    }
    /// The same, with an empty record for a key that has none.
    const Record& getOrEmpty(TypeOf<Key> key, TypeOf<More>... more) const {
        static const Record empty;
        const Record* record = getRecord(key, more...);
        return record ? *record : empty;
    }

protected:
    friend class TableLoader;

    /// Puts the records in another order than the file's.
    template <class By>
    void sortRecords(By by) {
        std::ranges::stable_sort(this->records_, {}, by);
        std::size_t place = 0;
        for (const Record& record : this->records_) places_.set(keyOf(record), place++);
    }

    static std::uint64_t keyOf(const Record& record) { return pack(record.*Key, record.*More...); }

    KeyIndex places_;

private:
    static std::uint64_t pack(TypeOf<Key> key, TypeOf<More>... more) {
        std::uint64_t packed = static_cast<std::uint32_t>(key);
        ((packed = packed << 32 | static_cast<std::uint32_t>(more)), ...);
        return packed;
    }
};
