#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>

/// That many random bytes in hexadecimal digits: tokens, tickets, salts.
std::string randomHex(int bytes);

/// The passwords in one request, and the salted hashes that are kept in their place. Each hash takes long, so
/// that guessing does, too. So the request is served twice: the first time it only finds out which are
/// needed, and others are served while they are made.
class Passwords {
public:
    /// The work that each guess takes, a power of two.
    enum Cost : std::uint64_t { Slow = 1 << 14, Quick = 2 };
    explicit Passwords(Cost cost) : cost_(cost) {}

    std::string hash(std::string_view password);
    bool fits(std::string_view password, std::string_view hash);

    /// What `hash` and `fits` have answered means nothing yet.
    bool areToBeHashed() const;
    /// On any thread.
    void makeHashes();

private:
    /// Empty until it is made.
    std::string hashWith(std::string_view salt, std::string_view password);

    Cost cost_;
    std::string newSalt_;
    /// By salt and password.
    std::map<std::pair<std::string, std::string>, std::optional<std::string>> hashes_;
};
