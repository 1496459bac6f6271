/*
 * Reads picture paths from a JSON list in the configuration; a missing or unreadable list gives an
 * empty result, not an error.
 */
#include "gamelogic/login/cityPictures.h"

#include "base/data/Json.h"
#include "platform/Files.h"

std::vector<std::string> cityPictures() {
    std::vector<std::string> paths;
    const auto list = readJson(platform::readFile("config/login/loadingRes.json").value_or("[]"));
    if (!list) return paths;
    for (const Value& path : list->items()) paths.push_back(path.text());
    return paths;
}
