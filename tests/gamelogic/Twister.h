#pragma once
#include <algorithm>
#include <cstdlib>
#include <random>

#include "base/data/Value.h"

/// How many seeds the tests that feed rubbish run with.
constexpr int kTwisters = 8;

/// MUTATIONS=100000 makes so many in all.
inline int mutationsARun() {
    const char* wanted = std::getenv("MUTATIONS");
    return (wanted ? std::atoi(wanted) : 400) / kTwisters;
}

/// Makes rubbish of true messages, the same for the same seed.
class Twister {
public:
    explicit Twister(int seed) : dice_(static_cast<unsigned>(seed)) {}

    /// Chance in percent.
    bool happens(int chance) { return below(100) < chance; }
    int below(int limit) { return static_cast<int>(dice_() % static_cast<unsigned>(std::max(limit, 1))); }
    template <class List>
    const auto& oneOf(const List& list) {
        return list[static_cast<std::size_t>(below(static_cast<int>(std::size(list))))];
    }

    /// Goes down into the value and twists something on the way.
    void twist(Value& value) {
        const bool goesOn = value.size() > 0 && !happens(15);
        if (goesOn && value.isRecord()) {
            auto member = value.changeMembers().begin();
            std::advance(member, below(static_cast<int>(value.size())));
            if (happens(10)) return void(value.changeMembers().erase(member));
            return twist(member->second);
        }
        if (goesOn && value.isList())
            return twist(value.changeItems()[below(static_cast<int>(value.size()))]);
        value = replaced(value);
    }

    /// To the same: sums, products and loops may overflow only when several are great.
    void setAllNumbers(Value& value) {
        const Value others[] = {2147483647, -2147483648.0, 99999999, 1000000, 1e308, 0, -1};
        const Value& number = oneOf(others);
        setAllNumbers(value, number);
    }
    /// As from a server that leaves out what has nothing in it.
    static void emptyAllLists(Value& value) {
        if (value.isList()) value = Value();
        if (value.isRecord())
            for (auto& [name, member] : value.changeMembers()) emptyAllLists(member);
    }

    /// Writes every number in another way that may be read as the same one.
    void respell(Value& value) {
        if (value.isRecord())
            for (auto& [name, member] : value.changeMembers()) respell(member);
        if (value.isList())
            for (Value& item : value.changeItems()) respell(item);
        if (!value.isNumber()) return;
        const Value others[] = {value.text(), ' ' + value.text(), value.number() + 0.25,
                                value.number() + kWordsRange};
        value = Value(oneOf(others));
    }

private:
    /// What is cut to 32 bits comes round to the same number.
    static constexpr double kWordsRange = 4294967296.0;

    static void setAllNumbers(Value& value, const Value& number) {
        if (value.isRecord())
            for (auto& [name, member] : value.changeMembers()) setAllNumbers(member, number);
        if (value.isList())
            for (Value& item : value.changeItems()) setAllNumbers(item, number);
        if (value.isNumber()) value = number;
    }
    Value replaced(const Value& value) {
        if (value.isList() && !value.empty() && happens(50)) return Value(Value::List(300, value[0]));
        const double number = value.number();
        const Value others[] = {Value(),
                                0,
                                -1,
                                number + 1,
                                number - 1,
                                -number,
                                number * 1000,
                                number + kWordsRange,
                                2147483647,
                                -2147483648.0,
                                1e9,
                                -1e15,
                                1e300,
                                99999,
                                "",
                                "x",
                                Value::record(),
                                Value::list(),
                                std::string(3000, 'w'),
                                0.5,
                                true};
        return Value(oneOf(others));
    }

    std::mt19937 dice_;
};
