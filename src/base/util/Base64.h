#pragma once
#include <optional>
#include <string>
#include <string_view>

/// Reads standard Base64 with "=" pads and no line breaks. Nothing for any other text.
std::optional<std::string> decodeBase64(std::string_view text);
