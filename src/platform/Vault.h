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

    /// The text to store in the secret's place; "" for "". While there was no room for the key, it tries again
    /// to keep it: without it, the text is worth nothing at the next start.
    std::string protect(std::string_view secret);
    static bool isProtected(std::string_view text);
    /// "" for a text that was damaged or comes from another device.
    std::string reveal(std::string_view text) const;

private:
    bool keepKey() const;

    std::string file_;
    std::string key_;
    bool isKept_;
};

}  // namespace platform
