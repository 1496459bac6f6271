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
