#pragma once
#include <string>
#include <vector>

/// Loads all design data and names every row that can't be used, every text that is missing and every id
/// that points nowhere. What must point where stands in the `CHECKS` of each feature.
std::vector<std::string> checkData();

/// Names every picture in the loaded tables that isn't known.
std::vector<std::string> checkPictures(const std::function<bool(const std::string& path)>& isKnown);

/// Names every in-game link in the loaded tables that leads nowhere.
std::vector<std::string> checkLinks(const std::function<bool(std::string_view key)>& isLink);
