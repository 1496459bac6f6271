#pragma once
#include "gamebase/data/CsvTable.h"
#include "gamecore/table/Award.h"

/// What reaching an artifact's level costs.
struct qyArtiFactUpRecord {
    int lv = 0;
    /// Copies of the artifact itself.
    int costSelf = 0;
    std::vector<Award> costList;
    int phase = 0;
};

class qyArtiFactUpGradeTable final : public KeyedTable<qyArtiFactUpRecord, &qyArtiFactUpRecord::lv> {
public:
    int maxLevel() const;
    int maxPhase() const;
    /// The level at which a phase begins, 1 for one that never does.
    int getPhaseLevel(int phase) const;

private:
    Columns<qyArtiFactUpRecord> columns() const override;
};
inline qyArtiFactUpGradeTable g_ArtiFactUpGradeTable;
