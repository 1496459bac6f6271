#pragma once
#include <fmt/core.h>

#include <algorithm>
#include <compare>
#include <concepts>
#include <string>

#include "base/data/Value.h"

/// By what a server knows a player, a mail, a legion or whatever else it has made: a whole number or a text.
/// It goes back as it was told, to the last digit: there is no way from or to a floating point number. What
/// the design data number, such as heroes and items, are ints.
class ToldId {
public:
    /// Nobody, as 0 is.
    ToldId() = default;
    template <std::integral Whole>
        requires(!std::same_as<Whole, bool>)
    ToldId(Whole number) : number_(static_cast<std::int64_t>(number)) {}
    ToldId(std::floating_point auto number) = delete;
    ToldId(const Value& told) { readFrom(told); }

    explicit operator bool() const { return number_ != 0 || !name_.empty(); }
    std::string text() const { return name_.empty() ? std::to_string(number_) : name_; }

    void readFrom(const Value& told);
    Value written() const;
    /// For requests.
    operator Value() const { return written(); }

    /// The number 7 and the text "7" mean the same.
    friend bool operator==(const ToldId& one, const ToldId& other) {
        return one.number_ == other.number_ && one.name_ == other.name_;
    }
    friend bool operator==(const ToldId& one, const std::same_as<Value> auto& told) {
        return one == ToldId(told);
    }
    friend std::strong_ordering operator<=>(const ToldId& one, const ToldId& other) {
        const auto byNumber = one.number_ <=> other.number_;
        return byNumber != 0 ? byNumber : one.name_ <=> other.name_;
    }

private:
    std::int64_t number_ = 0;
    /// Of those that are no number.
    std::string name_;
    bool isText_ = false;
};

template <>
struct fmt::formatter<ToldId> {
    static constexpr auto parse(auto& context) { return context.begin(); }
    static auto format(const ToldId& id, auto& context) {
        const std::string text = id.text();
        return std::copy(text.begin(), text.end(), context.out());
    }
};

template <>
struct std::hash<ToldId> {
    std::size_t operator()(const ToldId& id) const { return std::hash<std::string>()(id.text()); }
};
