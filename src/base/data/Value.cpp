/*
 * Keeps a value of any kind in a variant and lets it be read as any other kind. Getters look for
 * the alternatives they can convert and else answer with a default or an empty constant. Lists and
 * records lie behind shared pointers, so a copy is cheap; the methods that change them go through
 * `changeItems` or `changeMembers`, which first part this holder from the others. Numbers are
 * doubles, or integers where a double would lose digits, and the free functions turn them into
 * text and back.
 */
#include "base/data/Value.h"

#include <charconv>
#include <limits>

namespace {

// Getters answer by reference, so what is absent needs objects that outlive the call.
const Value kNothing;
const Value::List kNoItems;
const Value::Record kNoMembers;

/// The holder's own copy: whoever shares it keeps what it saw.
template <class Table>
Table& ownCopy(std::shared_ptr<Table>& shared) {
    // Copies one level only: lists and records inside stay shared until they are changed
    // themselves.
    if (shared.use_count() > 1) shared = std::make_shared<Table>(*shared);
    return *shared;
}

template <class Whole>
Whole toWhole(double number, Whole otherwise) {
    // The range is checked before the cast, which would be undefined for a number that doesn't
    // fit. NaN fails the comparison and gives `otherwise`. Fractions are cut off: 1.9 becomes 1.
    constexpr auto kMost = static_cast<double>(std::numeric_limits<Whole>::max() / 2);
    return std::abs(number) <= kMost ? static_cast<Whole>(number) : otherwise;
}

/// Up to here a double holds every whole number exactly.
constexpr std::int64_t kExact = 9'007'199'254'740'992;

// The digits must fill the whole text: "12a", "1.5" and "+5" give nothing.
std::optional<std::int64_t> digitsIn(std::string_view text) {
    text = trimmed(text);
    std::int64_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    const bool isWhole = error == std::errc() && end == text.data() + text.size();
    return isWhole ? std::optional(number) : std::nullopt;
}

/// Servers tell ids now as a number, now as a text.
bool meansTheSame(const Value& one, const Value& other) {
    // Spelling counts only between a text and something else, so 7 matches "7", while the texts
    // "7" and "07" differ.
    return one == other || (one.isText() != other.isText() && one.text() == other.text());
}

}  // namespace

Value::Value() = default;
Value::Value(const Value& other) = default;
Value::Value(Value&& other) noexcept = default;
Value& Value::operator=(const Value& other) = default;
Value& Value::operator=(Value&& other) noexcept = default;
Value::~Value() = default;

Value::Value(Truth truth) : content_(truth.value) {}
Value::Value(Number number) : content_(number.value) {}
Value::Value(Whole number) : content_(static_cast<double>(number.value)) {
    // As a double 9007199254740993 would end in 2, so it stays an integer. 5 stays a double and
    // equals a `Value` made from an int.
    if (number.value < -kExact || number.value > kExact) content_ = number.value;
}
Value::Value(std::string text) : content_(std::move(text)) {}
Value::Value(std::string_view text) : content_(std::string(text)) {}
Value::Value(const char* text) : content_(std::string(text)) {}
Value::Value(List items) : content_(std::make_shared<List>(std::move(items))) {}
Value::Value(Record members) : content_(std::make_shared<Record>(std::move(members))) {}

Value Value::list(std::initializer_list<Value> items) { return Value(List(items)); }
Value Value::record(std::initializer_list<Record::value_type> members) { return Value(Record(members)); }

std::string_view trimmed(std::string_view text) {
    constexpr std::string_view spaces = " \t\r\n\f\v";
    const auto first = text.find_first_not_of(spaces);
    if (first == std::string_view::npos) return {};
    // In "  ab " the first letter is at 2 and the last at 3, which makes 3 - 2 + 1 = 2 characters.
    return text.substr(first, text.find_last_not_of(spaces) - first + 1);
}

double toNumber(std::string_view text) {
    text = trimmed(text);
    // `from_chars` takes a minus but no plus.
    if (text.starts_with('+')) text.remove_prefix(1);
    double number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    const bool whole = error == std::errc() && end == text.data() + text.size();
    // "5x" leaves a rest and "1e999" is out of range, so both give 0. "inf" and "nan" do parse,
    // and are turned down by `isfinite`.
    return whole && std::isfinite(number) ? number : 0;
}

std::string numberText(double number) {
    // Without this branch 1000000000000000 would be written as "1e+15". The size is checked first,
    // so that the cast always fits.
    if (std::abs(number) <= static_cast<double>(kExact) && std::trunc(number) == number)
        return std::to_string(static_cast<std::int64_t>(number));
    return fmt::format("{:.14g}", number);
}

// `otherwise` is for nothing, lists and records alone. A text that is no number gives 0 even if
// another default was asked for.
double Value::number(double otherwise) const {
    if (const auto* number = std::get_if<double>(&content_)) return *number;
    if (const auto* id = std::get_if<std::int64_t>(&content_)) return static_cast<double>(*id);
    if (const auto* text = std::get_if<std::string>(&content_)) return toNumber(*text);
    if (const auto* truth = std::get_if<bool>(&content_)) return *truth ? 1 : 0;
    return otherwise;
}

int Value::integer(int otherwise) const { return toWhole(number(otherwise), otherwise); }

std::int64_t Value::whole(std::int64_t otherwise) const {
    constexpr auto kMost = std::numeric_limits<std::int64_t>::max() / 2;
    const auto* id = std::get_if<std::int64_t>(&content_);
    const auto* text = std::get_if<std::string>(&content_);
    // Integers and texts of digits skip the double, so "9007199254740993" arrives unrounded.
    // Whatever else there is, such as "1.5" or a truth, takes the way through `number` below.
    const auto exact = id ? std::optional(*id) : text ? digitsIn(*text) : std::nullopt;
    if (exact && *exact >= -kMost && *exact <= kMost) return *exact;
    return toWhole(number(static_cast<double>(otherwise)), otherwise);
}

std::string Value::text() const {
    if (const auto* text = std::get_if<std::string>(&content_)) return *text;
    if (const auto* number = std::get_if<double>(&content_)) return numberText(*number);
    if (const auto* id = std::get_if<std::int64_t>(&content_)) return std::to_string(*id);
    return {};
}

std::string Value::digits() const {
    if (const auto* id = std::get_if<std::int64_t>(&content_)) return std::to_string(*id);
    const auto* number = std::get_if<double>(&content_);
    if (!number) return {};
    // Stays below 2^63, about 9.22e18, so that the cast fits. Longer numbers and fractions get the
    // shortest text that reads back as the same double: 0.1 + 0.2 gives 0.30000000000000004, where
    // `text` gives 0.3.
    constexpr double kTooLong = 9e18;
    const bool isWhole = std::abs(*number) < kTooLong && std::trunc(*number) == *number;
    return isWhole ? std::to_string(static_cast<std::int64_t>(*number)) : fmt::format("{}", *number);
}

bool Value::truth() const {
    if (const auto* truth = std::get_if<bool>(&content_)) return *truth;
    // Only the spelling counts: "0.0" and "false" are true, though the number 0.0 is false.
    if (const auto* text = std::get_if<std::string>(&content_)) return !text->empty() && *text != "0";
    return isTable() || number() != 0;
}

// Don't hold on to the reference when this value is changed, as it may then get another list.
const Value::List& Value::items() const {
    const auto* list = std::get_if<ListPtr>(&content_);
    return list ? **list : kNoItems;
}

const Value::Record& Value::members() const {
    const auto* record = std::get_if<RecordPtr>(&content_);
    return record ? **record : kNoMembers;
}

std::size_t Value::size() const { return isList() ? items().size() : members().size(); }

const Value& Value::operator[](std::string_view name) const {
    const auto& all = members();
    const auto found = all.find(name);
    return found == all.end() ? kNothing : found->second;
}

const Value& Value::operator[](std::size_t position) const {
    // Position 3 looks for the member named "3".
    if (isRecord()) return (*this)[std::string_view(std::to_string(position))];
    const auto& all = items();
    return position < all.size() ? all[position] : kNothing;
}

const Value& Value::operator[](int position) const {
    // Cast to an unsigned size, -1 would become a huge position, and in a record a name to look
    // for.
    return position < 0 ? kNothing : (*this)[static_cast<std::size_t>(position)];
}

const Value& Value::entryWith(std::string_view member, const Value& wanted) const {
    const auto found = std::ranges::find_if(items(), [&](const Value& entry) {
        // Without `has`, an entry that lacks the member would match when nothing or "" is wanted.
        return entry.has(member) && meansTheSame(entry[member], wanted);
    });
    return found == items().end() ? kNothing : *found;
}

bool Value::contains(const Value& wanted) const {
    return std::ranges::any_of(items(), [&](const Value& item) { return meansTheSame(item, wanted); });
}

// `member` is a copy that shares its content, so setting a value into itself makes no circle: the
// record has two holders then, and the change goes to a fresh one.
Value& Value::set(std::string_view name, Value member) {
    this->member(name) = std::move(member);
    return *this;
}

Value& Value::member(std::string_view name) {
    auto& all = changeMembers();
    auto place = all.lower_bound(name);
    // `lower_bound` finds either the member or the place where it belongs, which spares a second
    // search. A new member is nothing, and `has` denies it until it is given a value.
    if (place == all.end() || place->first != name) place = all.emplace_hint(place, name, Value());
    return place->second;
}

void Value::remove(std::string_view name) {
    // Leaves early so that an absent name neither copies a shared record nor turns a list into a
    // record.
    if (!has(name)) return;
    auto& all = changeMembers();
    all.erase(all.find(name));
}

Value& Value::push(Value item) {
    changeItems().push_back(std::move(item));
    return *this;
}

Value::List& Value::changeItems() {
    // Whatever was held before is lost here.
    if (!isList()) content_ = std::make_shared<List>();
    return ownCopy(std::get<ListPtr>(content_));
}

// Use the reference at once: a copy made of this value in the meantime shares the record and would
// see what is written through it.
Value::Record& Value::changeMembers() {
    if (!isRecord()) content_ = std::make_shared<Record>();
    return ownCopy(std::get<RecordPtr>(content_));
}

bool operator==(const Value& left, const Value& right) {
    // Lists and records compare by pointer here, which spares the walk through shared ones;
    // separate ones are compared entry by entry below. Different kinds are never equal, so 1 is
    // neither true nor "1".
    if (left.content_ == right.content_) return true;  // copies share lists and records
    if (left.isList() && right.isList()) return left.items() == right.items();
    return left.isRecord() && right.isRecord() && left.members() == right.members();
}
