/*
 * Turns the text of table cells into typed fields and keeps the index from keys to places. Numbers
 * and flags go through `readNumber`, lists through the overload for Value. A cell that makes no
 * sense is reported by the answer, yet the field may still have been written.
 */
#include "base/data/CsvTable.h"

#include <charconv>

#include "base/data/xkSerialize.h"

namespace {

/// `toNumber` gives 0 for everything that is none; whoever writes the tables wants to hear of it.
bool readNumber(std::string_view cell, double& into) {
    into = toNumber(cell);
    // A result of 0 is believed only if the cell holds nothing but zeros, signs, dots and blanks:
    // "0.00" passes, "abc" does not.
    return into != 0 || cell.find_first_not_of("0.+- ") == std::string_view::npos;
}

template <class Whole>
bool readWhole(std::string_view cell, Whole& into) {
    const auto [end, error] = std::from_chars(cell.data(), cell.data() + cell.size(), into);
    // Digits that fill the whole cell are taken directly, so large 64-bit numbers stay exact.
    // Others, such as "12.5", go through a double.
    if (error == std::errc() && end == cell.data() + cell.size()) return true;
    double number = 0;
    const bool sensible = readNumber(cell, number);
    into = static_cast<Whole>(Value(number).whole());
    return sensible;
}

template <class Number>
bool readNumbers(std::string_view cell, std::vector<Number>& into) {
    Value list;
    const bool sensible = readCell(cell, list);
    into.clear();
    for (const Value& item : list.items()) into.push_back(static_cast<Number>(item.number()));
    return sensible;
}

}  // namespace

bool readCell(std::string_view cell, int& into) { return readWhole(cell, into); }
bool readCell(std::string_view cell, std::int64_t& into) { return readWhole(cell, into); }
bool readCell(std::string_view cell, double& into) { return readNumber(cell, into); }

bool readCell(std::string_view cell, bool& into) {
    double number = 0;
    const bool sensible = readNumber(cell, number);
    into = number == 1;
    return sensible;
}

bool readCell(std::string_view cell, AnyNumber& into) {
    double number = 0;
    const bool sensible = readNumber(cell, number);
    into.set = number != 0;
    return sensible;
}

bool readCell(std::string_view cell, std::string& into) {
    into = cell;
    return true;
}

bool readCell(std::string_view cell, std::optional<double>& into) {
    // An empty cell returns before `emplace`, while an unreadable one leaves a 0 behind, not an
    // empty optional.
    return cell.empty() || readCell(cell, into.emplace());
}

bool readCell(std::string_view cell, LocText& into) { return readCell(cell, into.key); }

bool readCell(std::string_view cell, Value& into) {
    into = qyUtil::parseStr2Table(cell);
    // An empty list is believed only if the cell holds just brackets and blanks, as "[]" does.
    return !into.isList() || !into.empty() || cell.find_first_not_of("[] ") == std::string_view::npos;
}

bool readCell(std::string_view cell, std::vector<int>& into) { return readNumbers(cell, into); }
bool readCell(std::string_view cell, std::vector<double>& into) { return readNumbers(cell, into); }

bool readCell(std::string_view cell, OneOrMore& into) {
    Value list;
    const bool sensible = readCell(cell, list);
    if (list.isNumber()) {
        into.assign({list.integer()});
        return true;
    }
    // The cast picks the overload for plain vectors; without it the function would call itself
    // forever.
    return sensible && readCell(cell, static_cast<std::vector<int>&>(into));
}

const std::size_t* KeyIndex::find(std::uint64_t key) const {
    const auto found = places_.find(key);
    // The pointer leads into the map, so a later `set` may make it invalid.
    return found == places_.end() ? nullptr : &found->second;
}

void KeyIndex::set(std::uint64_t key, std::size_t place) { places_[key] = place; }
