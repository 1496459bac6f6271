#pragma once
#include <boost/describe.hpp>
#include <boost/mp11/algorithm.hpp>

#include "base/data/Value.h"

// Records with a fixed shape are plain structs whose members bear the names that travel on the wire:
//
//     struct HeroBaseInfo { int TemplateId = 0; int Level = 1; };
//     BOOST_DESCRIBE_STRUCT(HeroBaseInfo, (), (TemplateId, Level))
//
//     const auto info = readAs<HeroBaseInfo>(answer["HeroBaseInfo"]);
//
// Missing and ill-typed members keep their defaults, unknown ones are ignored.

template <class T>
concept Described = boost::describe::has_describe_members<T>::value;

template <Described T, class Visit>
void forEachMember(Visit&& visit) {
    using namespace boost::describe;
    boost::mp11::mp_for_each<describe_members<T, mod_any_access | mod_inherited>>(std::forward<Visit>(visit));
}

template <class T>
struct IsVector : std::false_type {};
template <class T>
struct IsVector<std::vector<T>> : std::true_type {};

/// A type whose form on the wire is its own affair: `readFrom` fills it, `written` is the way back.
template <class T>
concept ReadsItself = requires(T into, const Value& from) { into.readFrom(from); };

template <class T>
void readInto(T& into, const Value& from) {
    if constexpr (std::same_as<T, Value>) {
        into = from;
    } else if constexpr (ReadsItself<T>) {
        into.readFrom(from);
    } else if constexpr (Described<T>) {
        if (!from.isRecord()) return;
        forEachMember<T>([&](auto member) {
            const Value& found = from[member.name];
            if (!found.isNothing()) readInto(into.*member.pointer, found);
        });
    } else if constexpr (IsVector<T>::value) {
        if (!from.isList()) return;
        into.clear();
        for (const Value& item : from.items()) readInto(into.emplace_back(), item);
    } else if (from.isTable() || from.isNothing()) {
        return;
    } else if constexpr (std::same_as<T, std::string>) {
        into = from.text();
    } else if constexpr (std::same_as<T, bool>) {
        into = from.truth();
    } else if constexpr (std::is_floating_point_v<T>) {
        into = static_cast<T>(from.number());
    } else if constexpr (sizeof(T) <= sizeof(int)) {
        into = static_cast<T>(from.integer());
    } else {
        into = static_cast<T>(from.whole());
    }
}

template <class T>
T readAs(const Value& from) {
    T into{};
    readInto(into, from);
    return into;
}

template <class T>
Value toValue(const T& from) {
    if constexpr (ReadsItself<T>) {
        return from.written();
    } else if constexpr (Described<T>) {
        Value record = Value::record();
        forEachMember<T>([&](auto member) { record.set(member.name, toValue(from.*member.pointer)); });
        return record;
    } else if constexpr (IsVector<T>::value) {
        Value::List items;
        for (const auto& item : from) items.push_back(toValue(item));
        return items;
    } else {
        return Value(from);
    }
}
