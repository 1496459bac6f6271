#pragma once
#include "base/data/Changes.h"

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
