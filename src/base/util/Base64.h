#pragma once
#include <optional>
#include <string>
#include <string_view>

/// Standard Base64 with "=" pads and no line breaks.
std::string encodeBase64(std::string_view bytes);
/// Nothing for text that isn't Base64.
std::optional<std::string> decodeBase64(std::string_view text);
