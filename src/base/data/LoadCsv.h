#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/data/Value.h"

// Comma-separated text without a table's declaration (for that see CsvTable.h). Here a row is a line.

using CsvCells = std::vector<std::string>;

/// Nothing when a quote is left open.
std::optional<CsvCells> LoadCsvLine(std::string_view line);
/// Every readable line that isn't empty.
std::vector<CsvCells> LoadCsv(const std::string& path);

/// The rows of a data table as records by column key; cells that are numbers other than "0.0" and the like
/// are numbers.
Value::List LoadCsvData(const std::string& path);

/// The pieces between any of the separators, without the empty ones.
std::vector<std::string_view> split(std::string_view text, std::string_view separators);
