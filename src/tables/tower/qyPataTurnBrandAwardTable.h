#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// Something that a card may hide.
struct qyPataCardAward {
    Award award;
    /// The chances of a pool add up to 100.
    int awardPro = 0;
};
bool readCell(std::string_view cell, std::vector<qyPataCardAward>& into);

/// From which pools the cards of an award layer are drawn.
struct qyPataTurnBrandAwardRecord {
    int level = 0;
    Columns<std::vector<qyPataCardAward>, 6> types;

    /// All that the cards may hide, each once.
    std::vector<Award> awards() const;
};
extern KeyedTable<&qyPataTurnBrandAwardRecord::level> g_PataTurnBrandAwardTable;
