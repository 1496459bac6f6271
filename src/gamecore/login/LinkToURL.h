#pragma once
#include <string_view>

namespace qyUtil {

/// Opens a web page outside the game.
void LinkToURL(std::string_view link);

}  // namespace qyUtil
