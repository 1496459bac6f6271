#pragma once
#include "gamebase/data/CsvTable.h"

struct qyArtiFactStarRecord {
    int star = 0;
    /// The refinings, counted from the first, that reach the star.
    int upgradeNum = 0;
    double attrRate = 0;
    double fvRate = 0;
};

class qyArtiFactStarTable final : public KeyedTable<qyArtiFactStarRecord, &qyArtiFactStarRecord::star> {
public:
    int maxStar() const;

private:
    Columns<qyArtiFactStarRecord> columns() const override;
};
inline qyArtiFactStarTable g_ArtiFactStarTable;
