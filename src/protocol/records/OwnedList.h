#pragma once
#include <list>

#include "base/data/Changes.h"
#include "base/data/Shared.h"

/// The things of one kind that a player owns, one of each id, in the order of arrival and last change. An
/// entry stays where it is in memory until it is replaced or removed itself. Copies cost nothing until either
/// side changes.
template <class Entry>
class OwnedList {
public:
    using Id = typename Entry::Id;

    /// Null for what isn't owned.
    const Entry* find(const Id& id) const {
        const auto found = held_->places.find(id);
        return found == held_->places.end() ? nullptr : &*found->second;
    }
    /// The same, to be changed in place.
    Entry* change(const Id& id) { return find(id) ? &*held_.change().places.at(id) : nullptr; }
    auto begin() const { return held_->entries.cbegin(); }
    auto end() const { return held_->entries.cend(); }
    std::size_t size() const { return held_->entries.size(); }
    bool empty() const { return held_->entries.empty(); }

    /// Puts an entry last, in place of the one with its id.
    void put(Entry entry) {
        const Id id = entry.id();
        remove(id);
        Held& held = held_.change();
        held.places[id] = held.entries.insert(held.entries.end(), std::move(entry));
    }
    bool remove(const Id& id) {
        if (!find(id)) return false;
        Held& held = held_.change();
        const auto found = held.places.find(id);
        held.entries.erase(found->second);
        held.places.erase(found);
        return true;
    }
    void clear() { held_ = Shared<Held>(); }

    void readFrom(const Value& list) {
        clear();
        for (const Value& entry : list.items()) {
            if (entry.isRecord()) put(readAs<Entry>(entry));
        }
    }
    Value written() const {
        Value::List list;
        for (const Entry& entry : *this) list.push_back(toValue(entry));
        return list;
    }

    friend bool operator==(const OwnedList& one, const OwnedList& other) {
        return one.held_.isSharedWith(other.held_) || std::ranges::equal(one, other, isSame<Entry>);
    }

private:
    struct Held {
        Held() = default;
        Held(Held&&) = default;
        Held(const Held& other) : entries(other.entries) {
            for (auto entry = entries.begin(); entry != entries.end(); ++entry) places[entry->id()] = entry;
        }

        std::list<Entry> entries;
        std::unordered_map<Id, typename std::list<Entry>::iterator> places;
    };
    Shared<Held> held_;
};
