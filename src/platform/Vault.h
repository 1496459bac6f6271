#pragma once
#include <string>
#include <string_view>

namespace platform {

/// Encrypts what must not lie on the device in the clear, passwords and tokens, under a key that never leaves
/// it.
class Vault {
public:
    /// Keeps its key in a file that only this user may read; without one, for as long as the application
    /// runs.
    explicit Vault(const std::string& keyFile = {});

    /// The text to store in the secret's place; "" for "".
    std::string protect(std::string_view secret) const;
    static bool isProtected(std::string_view text);
    /// "" for a text that was damaged or comes from another device.
    std::string reveal(std::string_view text) const;

private:
    std::string key_;
};

}  // namespace platform
