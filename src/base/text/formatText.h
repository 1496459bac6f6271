#pragma once
#include <string>
#include <string_view>

#include "base/data/Value.h"

/// Fills the placeholders of a text in order: %d, %s, %02d, %.1f, and %% for a percent sign. Such texts come
/// from tables and servers, so nothing in them can do harm: a placeholder without a value vanishes, one whose
/// value is of the other kind shows the value as it is, surplus values are ignored.
std::string formatTextWith(std::string_view text, const Value::List& values);

///     formatText("第%d回合", round)
template <class... Values>
std::string formatText(std::string_view text, const Values&... values) {
    return formatTextWith(text, {Value(values)...});
}
