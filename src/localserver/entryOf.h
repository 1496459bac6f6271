#pragma once
#include <algorithm>
#include <vector>

/// The entry of a list whose key has that value, made when there is none.
template <class Entry, class Key>
Entry& entryOf(std::vector<Entry>& entries, Key Entry::* key, Key value) {
    const auto found = std::ranges::find(entries, value, key);
    if (found != entries.end()) return *found;
    Entry& made = entries.emplace_back();
    made.*key = value;
    return made;
}
