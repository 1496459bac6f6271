#pragma once
#include <optional>

#include "base/data/Described.h"

/// The same as `readAs` of what a server may not have told; nothing where it hasn't.
template <class Record>
std::optional<Record> readIfTold(const Value& told) {
    return told.isTable() ? std::optional(readAs<Record>(told)) : std::nullopt;
}
