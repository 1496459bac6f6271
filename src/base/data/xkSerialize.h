#pragma once
#include <string>
#include <string_view>

#include "base/data/Value.h"

// The literal table notation of list cells and local files:
//
//     {1, -1, 5000}        {name = "Zhao Yun", [7] = true, {2, 2}}

/// Writes a value in the notation; "" for nothing.
std::string xkSerialize(const Value& value);

/// Reads one value. Elements without a key count from 1; a table with no other keys is a list, any other a
/// record. Unreadable text is an empty list, the text "nil" is nothing.
Value xkUnserialize(std::string_view text);

namespace qyUtil {

/// Reads a list written with square brackets, as the cells of the data tables are:
/// [[1,-1,5000],[21,2041501,1]].
Value parseStr2Table(std::string_view text);

}  // namespace qyUtil
