#pragma once
#include <concepts>
#include <initializer_list>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

/// Everything that arrives or is stored without a fixed shape: server records, settings files, list cells.
///
/// Reading never fails: an absent member is nothing, nothing is 0, false and "", and a text that is no number
/// is 0. Lists and records are shared on copy and copied when one of the holders changes them.
class Value {
public:
    using List = std::vector<Value>;
    using Record = std::map<std::string, Value, std::less<>>;

    // What touches the content's variant stands in the source file: else every file would compile it anew.
    Value();
    Value(const Value& other);
    Value(Value&& other) noexcept;
    Value& operator=(const Value& other);
    Value& operator=(Value&& other) noexcept;
    ~Value();

    /// Truths alone: a pointer is none.
    Value(std::same_as<bool> auto truth) : Value(Truth{truth}) {}
    template <class N>
        requires(std::is_arithmetic_v<N> && !std::same_as<N, bool>)
    Value(N number) : Value(Content<N>{number}) {}
    template <class E>
        requires std::is_enum_v<E>
    Value(E enumerator) : Value(Number{static_cast<double>(enumerator)}) {}
    Value(std::string text);
    Value(std::string_view text);
    Value(const char* text);
    Value(List items);
    Value(Record members);

    static Value list(std::initializer_list<Value> items = {});
    static Value record(std::initializer_list<Record::value_type> members = {});

    bool isNothing() const { return std::holds_alternative<std::monostate>(content_); }
    bool isTruth() const { return std::holds_alternative<bool>(content_); }
    bool isNumber() const {
        return std::holds_alternative<double>(content_) || std::holds_alternative<std::int64_t>(content_);
    }
    bool isText() const { return std::holds_alternative<std::string>(content_); }
    bool isList() const { return std::holds_alternative<ListPtr>(content_); }
    bool isRecord() const { return std::holds_alternative<RecordPtr>(content_); }
    /// A list or a record: what the game calls a valid table.
    bool isTable() const { return isList() || isRecord(); }

    double number(double otherwise = 0) const;
    /// Whole numbers leave out the outer halves of their ranges, so that two of them can be added or
    /// subtracted.
    int integer(int otherwise = 0) const;
    std::int64_t whole(std::int64_t otherwise = 0) const;
    /// Texts as they are, numbers as `numberText` writes them, everything else "".
    std::string text() const;
    /// Of a number all its digits, as JSON has it; "" of anything else.
    std::string digits() const;
    /// Nothing, false, 0, "" and "0" are false; a list or record is true.
    bool truth() const;

    /// The items of a list; empty for everything else.
    const List& items() const;
    /// The members of a record; empty for everything else.
    const Record& members() const;
    std::size_t size() const;
    bool empty() const { return size() == 0; }

    /// A record's member, or nothing.
    const Value& operator[](std::string_view name) const;
    const Value& operator[](const char* name) const { return (*this)[std::string_view(name)]; }
    /// A list's item counted from 0, or a record's member whose name is that number; else nothing.
    const Value& operator[](std::size_t position) const;
    const Value& operator[](int position) const;
    /// The first entry of a list whose member is that number or text, or nothing. 7 and "7" are the same.
    const Value& entryWith(std::string_view member, const Value& wanted) const;
    /// Whether a list has it in it, likewise.
    bool contains(const Value& wanted) const;
    bool has(std::string_view name) const { return !(*this)[name].isNothing(); }

    /// Writes a member. Anything but a record becomes a record first.
    Value& set(std::string_view name, Value member);
    /// The member for changing, made when absent.
    Value& member(std::string_view name);
    void remove(std::string_view name);
    /// Appends an item. Anything but a list becomes a list first.
    Value& push(Value item);
    /// The items for changing. Anything but a list becomes a list first.
    List& changeItems();
    Record& changeMembers();

    friend bool operator==(const Value& left, const Value& right);

private:
    struct Truth {
        explicit Truth(bool given) : value(given) {}
        bool value;
    };
    struct Number {
        template <class N>
        explicit Number(N given) : value(static_cast<double>(given)) {}
        double value;
    };
    /// Ids of players and legions may be longer than a double holds: they keep all their digits.
    struct Whole {
        explicit Whole(std::int64_t given) : value(given) {}
        std::int64_t value;
    };
    template <class N>
    using Content =
        std::conditional_t<std::signed_integral<N> && sizeof(N) == sizeof(std::int64_t), Whole, Number>;
    explicit Value(Truth truth);
    explicit Value(Number number);
    explicit Value(Whole number);

    using ListPtr = std::shared_ptr<List>;
    using RecordPtr = std::shared_ptr<Record>;
    /// A whole number is a double as long as that holds it exactly, so that equal numbers are equal contents.
    std::variant<std::monostate, bool, double, std::int64_t, std::string, ListPtr, RecordPtr> content_;
};

/// The text without the blanks and line ends around it.
std::string_view trimmed(std::string_view text);
/// The number that a text begins and ends with, spaces aside; 0 when it is none.
double toNumber(std::string_view text);
/// A number as the game writes it everywhere: up to 14 significant digits, no ".0".
std::string numberText(double number);
