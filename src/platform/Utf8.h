#pragma once
#include <string>
#include <string_view>

namespace platform {

/// The characters of a text. Every byte that belongs to none becomes U+FFFD.
std::u32string decodeUtf8(std::string_view utf8);
std::string encodeUtf8(std::u32string_view characters);

}  // namespace platform
