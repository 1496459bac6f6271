#pragma once
#include <list>

#include "base/data/Described.h"

/// The things of one kind that a player owns, one of each id, in the order of arrival and last change. An
/// entry stays where it is in memory until it is replaced or removed itself.
template <class Entry>
class OwnedList {
public:
    using Id = typename Entry::Id;

    OwnedList() = default;
    OwnedList(OwnedList&&) = default;
    OwnedList& operator=(OwnedList&&) = default;

    /// Null for what isn't owned.
    const Entry* find(const Id& id) const {
        const auto found = places_.find(id);
        return found == places_.end() ? nullptr : &*found->second;
    }
    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }
    std::size_t size() const { return entries_.size(); }
    bool empty() const { return entries_.empty(); }

    /// Puts an entry last, in place of the one with its id.
    void put(Entry entry) {
        const Id id = entry.id();
        remove(id);
        places_[id] = entries_.insert(entries_.end(), std::move(entry));
    }
    bool remove(const Id& id) {
        const auto found = places_.find(id);
        if (found == places_.end()) return false;
        entries_.erase(found->second);
        places_.erase(found);
        return true;
    }
    void clear() {
        entries_.clear();
        places_.clear();
    }

    void readFrom(const Value& list) {
        clear();
        for (const Value& entry : list.items()) {
            if (entry.isRecord()) put(readAs<Entry>(entry));
        }
    }
    Value written() const {
        Value::List list;
        for (const Entry& entry : entries_) list.push_back(toValue(entry));
        return list;
    }

private:
    std::list<Entry> entries_;
    std::unordered_map<Id, typename std::list<Entry>::iterator> places_;
};
