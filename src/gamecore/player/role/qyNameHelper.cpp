/*
 * Draws random names from two columns of the language's CSV file. The file is read at the first
 * request and its parts are kept; while no first names were found, each request tries again.
 */
#include "gamecore/player/role/qyNameHelper.h"

#include "base/data/Csv.h"
#include "base/text/qyLanguage.h"
#include "base/util/qyUtil.h"
#include "platform/Files.h"

namespace {

// The list must not be empty, since the highest index is its size less one.
const std::string& anyOf(const std::vector<std::string>& parts) {
    return parts[static_cast<std::size_t>(qyUtil::random(0, static_cast<int>(parts.size()) - 1))];
}

}  // namespace

std::string qyNameHelper::randomName(bool isMale) {
    if (firstName_.empty()) load();
    if (firstName_.empty()) return "";
    using enum ELanguageType;
    const bool apart = g_eLanguage == en || g_eLanguage == vi || g_eLanguage == ph;
    return anyOf(firstName_) + (apart ? " " : "") + anyOf(lastName_[isMale ? 1 : 0]);
}

void qyNameHelper::load() {
    // A file that can't be read counts as empty text, which leaves the lists empty.
    CsvReader table(platform::readFile(getLanguageRandomName()).value_or(""));
    table.next();  // the captions
    table.next();  // the column keys
    while (const CsvRow* row = table.next()) {
        if ((*row)[0].empty()) continue;
        firstName_.emplace_back((*row)[0]);
        // "0" puts the last name in the ladies' list only, "1" in the lords' only, and any other
        // text in both.
        const std::string_view sex = (*row)[2];
        if (sex != "1") lastName_[0].emplace_back((*row)[1]);
        if (sex != "0") lastName_[1].emplace_back((*row)[1]);
    }
}
