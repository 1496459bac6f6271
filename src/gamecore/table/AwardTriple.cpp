/*
 * Turns awards written in different shapes into AwardTriple, either from a list by position or
 * from an object by the member names it happens to use. A table cell is parsed into a Value first,
 * then each entry goes through readAward().
 */
#include "gamecore/table/AwardTriple.h"

#include "gamebase/data/CsvTable.h"

namespace {

/// The first member that is there.
const Value& anyOf(const Value& record, std::initializer_list<std::string_view> names) {
    const auto* found = std::find_if(names.begin(), names.end(), [&](auto name) { return record.has(name); });
    // Earlier names win when several are there. When none is, the first name is looked up all the
    // same.
    return record[found == names.end() ? *names.begin() : *found];
}

}  // namespace

AwardTriple readAward(const Value& written) {
    if (written.isList()) {
        return {static_cast<ECommonAwardType>(written[0].integer()), written[1].integer(),
                written[2].integer()};
    }
    return {static_cast<ECommonAwardType>(anyOf(written, {"awardType", "Type", "type"}).integer()),
            anyOf(written, {"awardId", "Id", "id"}).integer(),
            anyOf(written, {"awardCount", "Count", "count", "awardNum"}).integer()};
}

std::vector<AwardTriple> readAwards(const Value& written) {
    std::vector<AwardTriple> awards;
    for (const Value& award : written.items()) awards.push_back(readAward(award));
    return awards;
}

bool readCell(std::string_view cell, std::vector<AwardTriple>& into) {
    Value list;
    const bool sensible = readCell(cell, list);
    // The awards are filled in even when the result is false. An entry such as [1, 5] lacks its
    // count and fails the check, while an empty list passes.
    into = readAwards(list);
    return sensible &&
           std::ranges::all_of(list.items(), [](const Value& award) { return award.size() >= 3; });
}
