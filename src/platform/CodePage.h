#pragma once
#include <string>
#include <string_view>

/// Turns text in the GBK code page into UTF-8 and leaves UTF-8 as it is, so that it may be applied twice.
std::string a2u(std::string_view text);
