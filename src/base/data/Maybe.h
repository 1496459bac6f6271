#pragma once
#include <optional>

#include "base/data/Described.h"

/// A record or list within a record that may not have been told, and is then left out when written.
template <class T>
struct Maybe : std::optional<T> {
    using std::optional<T>::optional;

    void readFrom(const Value& from) {
        this->reset();
        if (from.isTable()) this->emplace(readAs<T>(from));
    }
    Value written() const { return *this ? toValue(**this) : Value(); }
};
