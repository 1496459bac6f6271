#pragma once
#include <map>
#include <string>
#include <string_view>

namespace platform {

/// Texts by key that outlive the application, in one small file that is replaced at every change. Two windows
/// of the game may share it, signed in as different players: each keeps what the other has written, and goes
/// on with its own.
class SettingsStore {
public:
    using Texts = std::map<std::string, std::string, std::less<>>;

    /// Without a file it forgets with the application.
    explicit SettingsStore(std::string file = {});

    /// "" for what was never set.
    const std::string& get(std::string_view key) const;
    void set(std::string_view key, std::string text);

private:
    std::string file_;
    Texts texts_;
    Texts unwritten_;
};

}  // namespace platform
