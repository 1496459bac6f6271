#pragma once
#include <string>
#include <string_view>

/// That many random bytes in hexadecimal digits: tokens, tickets, salts.
std::string randomHex(int bytes);

/// A salted, slow hash to keep in a password's place.
std::string hashPassword(std::string_view password);
bool isPassword(std::string_view password, std::string_view hash);
