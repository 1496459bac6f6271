/*
 * Checks argument names while compiling, against the lists in Messages.def turned into strings.
 */
#pragma once
#include <algorithm>
#include <ranges>
#include <string_view>

/// The name of an argument of some request in Messages.def. Any other one doesn't compile.
class ArgumentName {
public:
    // Being `consteval`, it runs in the compiler, where reaching the `throw` is an error.
    consteval ArgumentName(const char* name) : name_(name) {
        if (!isKnown(name)) throw "no request of Messages.def has that argument";
    }
    constexpr operator std::string_view() const { return name_; }

private:
    static constexpr bool isKnown(std::string_view name) {
        constexpr std::string_view kArguments[] = {
#define MESSAGE(name, ...) #__VA_ARGS__,
#define COMPLETED(name, arguments, added) #arguments,
#include "protocol/Messages.def"
        };
        constexpr auto isPartOfOne = [](std::string_view list, std::size_t place) {
            return place < list.size() && list[place] != ',' && list[place] != ' ' && list[place] != ')' &&
                   list[place] != '(';
        };
        // Only whole names count. "Tid" is found in "HeroTid, Count" at 4, but the "o" before it
        // makes it part of a longer name, so the search goes on one place further.
        return std::ranges::any_of(kArguments, [&](std::string_view list) {
            for (std::size_t place = 0; (place = list.find(name, place)) != list.npos; ++place)
                if (!isPartOfOne(list, place + name.size()) && (place == 0 || !isPartOfOne(list, place - 1)))
                    return true;
            return false;
        });
    }

    std::string_view name_;
};
