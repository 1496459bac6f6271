#pragma once
#include <string>
#include <vector>

/// Loads all design data and names every row that can't be used, every text that is missing and every id
/// that points nowhere. Whoever adds a table adds its references there.
std::vector<std::string> checkData();
