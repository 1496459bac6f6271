#pragma once
#include <string>
#include <string_view>

/// A caption of a layout in the player's language: "@10013" is an interface text, "@hero.name.501" a data
/// text, anything else a caption that may have a translation.
std::string layoutText(std::string_view caption);
