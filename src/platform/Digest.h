#pragma once
#include <string>
#include <string_view>

namespace platform {

/// The digest of the text's bytes in lower-case hexadecimal digits: 32 of them, and 64.
std::string md5(std::string_view text);
std::string sha256(std::string_view text);

}  // namespace platform
