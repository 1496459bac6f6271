#pragma once
#include <algorithm>

#include "base/data/Described.h"

/// Whether all that two records hold is the same. Writing both down to see it takes many times as long.
template <class T>
bool isSame(const T& one, const T& other) {
    if constexpr (IsVector<T>::value) {
        return std::ranges::equal(one, other, [](const auto& a, const auto& b) { return isSame(a, b); });
    } else if constexpr (Described<T>) {
        bool all = true;
        forEachMember<T>(
            [&](auto member) { all = all && isSame(one.*member.pointer, other.*member.pointer); });
        return all;
    } else {
        return one == other;
    }
}

/// The members that are no longer as they were.
template <Described T>
Value changedMembers(const T& before, const T& after) {
    Value changed = Value::record();
    forEachMember<T>([&](auto member) {
        if (!isSame(before.*member.pointer, after.*member.pointer))
            changed.set(member.name, toValue(after.*member.pointer));
    });
    return changed;
}

/// Brings what has changed between two states of a record into its written form. What else stands there stays
/// as it was, also in the entries of lists that are as long as before.
template <class T>
void writeChanges(Value& into, const T& before, const T& after) {
    if constexpr (Described<T> && !ReadsItself<T>) {
        forEachMember<T>([&](auto member) {
            const auto &was = before.*member.pointer, &is = after.*member.pointer;
            if (!isSame(was, is)) writeChanges(into.member(member.name), was, is);
        });
    } else if constexpr (IsVector<T>::value) {
        if (before.size() != after.size() || into.size() != after.size()) {
            into = toValue(after);
            return;
        }
        for (std::size_t place = 0; place < after.size(); ++place) {
            if (!isSame(before[place], after[place]))
                writeChanges(into.changeItems()[place], before[place], after[place]);
        }
    } else {
        into = toValue(after);
    }
}
