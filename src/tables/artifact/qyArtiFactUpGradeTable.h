#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// What reaching an artifact's level costs.
struct qyArtiFactUpRecord {
    int lv = 0;
    /// Copies of the artifact itself.
    int costSelf = 0;
    std::vector<Award> costList;
    int phase = 0;
};

class qyArtiFactUpGradeTable final : public KeyedTable<&qyArtiFactUpRecord::lv> {
public:
    int maxLevel() const { return highest(&Record::lv, 1); }
    int maxPhase() const { return highest(&Record::phase); }
    /// The level at which a phase begins, 1 for one that never does.
    int getPhaseLevel(int phase) const;
};
extern qyArtiFactUpGradeTable g_ArtiFactUpGradeTable;
