#pragma once
#include "base/data/Described.h"

/// The name under which answers tell a record, or a list of them: its `kToldAs`.
template <class Record>
constexpr const char* toldName() {
    if constexpr (IsVector<Record>::value)
        return Record::value_type::kToldAs;
    else
        return Record::kToldAs;
}
