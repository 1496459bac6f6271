/*
 * Loads texts by key from CSV files into one table and lists the CSV files of a folder. The order
 * of the files matters: where a key occurs twice, the text read first stays and the later one is
 * logged.
 */
#include "base/text/TextTable.h"

#include <filesystem>

#include "base/data/Csv.h"
#include "platform/Files.h"
#include "platform/Log.h"

TextTable::TextTable(const std::vector<std::string>& files) {
    for (const std::string& file : files) {
        const auto content = platform::readFile(file);
        if (!content) platform::logError("{} can't be read", file);
        CsvReader rows(content.value_or(""));
        // The first row holds the captions and is no text.
        rows.next();
        while (const CsvRow* row = rows.next()) {
            if ((*row)[0].empty()) continue;
            if (!texts_.try_emplace(std::string((*row)[0]), (*row)[1]).second)
                platform::logError("{}:{}: {} has a text already", file, row->line, (*row)[0]);
        }
        if (rows.brokenLine()) platform::logError("{}:{}: a quote is never closed", file, rows.brokenLine());
    }
}

// The pointer leads into the table, so it must not outlive it; null means that the key has no
// text.
const std::string* TextTable::find(std::string_view key) const {
    const auto found = texts_.find(key);
    return found == texts_.end() ? nullptr : &found->second;
}

std::vector<std::string> spreadsheetsIn(const std::string& folder) {
    std::vector<std::string> files;
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(platform::inGameFolder(folder), error))
        if (entry.path().extension() == ".csv") files.push_back(entry.path().string());
    if (error) platform::logError("{}: {}", folder, error.message());
    // A directory is listed in no certain order; sorting makes it the same everywhere, and with it
    // which of two texts wins.
    std::sort(files.begin(), files.end());
    return files;
}
