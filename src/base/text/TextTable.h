#pragma once
#include <string>
#include <string_view>
#include <vector>

/// Texts by key, from files that translators open in a spreadsheet: a row of captions, then key
/// and text. A key twice is an error, and its first text counts.
class TextTable {
public:
    explicit TextTable(const std::vector<std::string>& files);

    /// Null for a key without a text.
    const std::string* find(std::string_view key) const;

private:
    struct Hash {
        using is_transparent = void;
        std::size_t operator()(std::string_view key) const { return std::hash<std::string_view>()(key); }
    };
    std::unordered_map<std::string, std::string, Hash, std::equal_to<>> texts_;
};

/// The spreadsheets of a folder.
std::vector<std::string> spreadsheetsIn(const std::string& folder);
