#pragma once
#include <string>
#include <string_view>

/// That many random bytes in hexadecimal digits: tokens, tickets, salts.
std::string randomHex(int bytes);

/// Salted hashes to keep in the place of passwords.
class Passwords {
public:
    /// The work that each guess takes, a power of two.
    enum Cost : std::uint64_t { Slow = 1 << 14, Quick = 2 };
    explicit Passwords(Cost cost = Slow) : cost_(cost) {}

    std::string hash(std::string_view password) const;
    bool fits(std::string_view password, std::string_view hash) const;

private:
    std::string hashWith(std::string_view salt, std::string_view password) const;

    Cost cost_;
};
