#pragma once
#include <string>
#include <string_view>

#include "base/data/Value.h"

/// What differs from one installation to another, from config/client.json: addresses of the servers and the
/// salts that the client shares with them. "" for a name that isn't there.
const std::string& clientSetting(std::string_view name);
/// Why the file can't be read; "" where it can.
const std::string& clientSettingsFault();

/// Names, and the numbers that the servers have for them: a table of the same file.
class ServerNumbers {
public:
    explicit ServerNumbers(const Value& table);
    ServerNumbers(ServerNumbers&&) = default;
    ServerNumbers& operator=(ServerNumbers&&) = default;

    /// `otherwise` for a name that isn't there.
    std::int64_t of(std::string_view name, std::int64_t otherwise) const;
    /// "" for a number that isn't there.
    std::string_view nameOf(std::int64_t number) const;
    bool empty() const { return numbers_.empty(); }

private:
    std::map<std::string, std::int64_t, std::less<>> numbers_;
    std::unordered_map<std::int64_t, std::string_view> names_;
};
/// Empty for a table that isn't there.
const ServerNumbers& serverNumbers(std::string_view table);
/// Any other table of that file, by name; nothing for one that isn't there.
const Value& clientTable(std::string_view name);

/// Tests play with servers that have other numbers: these settings hold for as long as it lives, instead of
/// those before.
class OtherSettings {
public:
    explicit OtherSettings(const Value& changed);
    ~OtherSettings();
    OtherSettings(const OtherSettings&) = delete;
    OtherSettings& operator=(const OtherSettings&) = delete;

private:
    const Value before_;
};
