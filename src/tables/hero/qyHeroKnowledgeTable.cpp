/*
 * Reads the bracketed pairs in knowledge cells into awards and attribute values, and answers
 * questions about a hero's knowledge levels from the loaded rows.
 */
#include "tables/hero/qyHeroKnowledgeTable.h"

namespace {

// Requires exactly two entries in each pair. A list without pairs passes, as all_of holds for
// nothing.
bool readPairs(std::string_view cell, Value& pairs) {
    return readCell(cell, pairs) &&
           std::ranges::all_of(pairs.items(), [](const Value& pair) { return pair.size() == 2; });
}

}  // namespace

bool readCell(std::string_view cell, qyHeroKnowledgeRecord::Items& into) {
    Value pairs;
    const bool sensible = readPairs(cell, pairs);
    // Clears what the record held before, so that reading a cell twice doesn't double its entries.
    into.clear();
    for (const Value& pair : pairs.items())
        into.push_back({ECommonAwardType::Item, pair[0].integer(), pair[1].integer()});
    return sensible;
}

bool readCell(std::string_view cell, qyHeroKnowledgeRecord::Attributes& into) {
    Value pairs;
    const bool sensible = readPairs(cell, pairs);
    into.clear();
    for (const Value& pair : pairs.items())
        into.emplace_back(static_cast<EAttrType>(pair[0].integer()), pair[1].number());
    return sensible;
}

double qyHeroKnowledgeRecord::valueOf(EAttrType attribute) const {
    const auto found = std::ranges::find(attrIncrease, attribute, &Attributes::value_type::first);
    return found == attrIncrease.end() ? 0 : found->second;
}

double qyHeroKnowledgeTable::getAttrById(int id, int level, EAttrType attribute) const {
    // With 10 at level 3 and 15 at level 4, level 3 gives 5. A level without a row counts as 0, so
    // the first level's whole value shows as its gain.
    const Record* next = getRecord(id, level + 1);
    return next ? next->valueOf(attribute) - getOrEmpty(id, level).valueOf(attribute) : 0;
}

int qyHeroKnowledgeTable::highestOf(int id, int Record::* member) const {
    int most = 1;
    for (const Record* level : having(&Record::id, id)) most = std::max(most, level->*member);
    return most;
}
