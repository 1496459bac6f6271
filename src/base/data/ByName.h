#pragma once
#include "base/data/Described.h"

/// Records of one kind whose names are data themselves: {"1": {…}, "7": {…}}.
template <class Record>
struct ByName : std::map<std::string, Record, std::less<>> {
    /// The defaults where nothing bears that name.
    Record of(std::string_view name) const {
        const auto found = this->find(name);
        return found == this->end() ? Record() : found->second;
    }

    void readFrom(const Value& from) {
        this->clear();
        for (const auto& [name, record] : from.members()) this->emplace(name, readAs<Record>(record));
    }
    Value written() const {
        Value all = Value::record();
        for (const auto& [name, record] : *this) all.set(name, toValue(record));
        return all;
    }
};
