#pragma once
#include "base/data/CsvTable.h"

struct qyArtiFactStarRecord {
    int star = 0;
    /// The refinings, counted from the first, that reach the star.
    int upgradeNum = 0;
    double attrRate = 0;
    double fvRate = 0;
};

class qyArtiFactStarTable final : public KeyedTable<&qyArtiFactStarRecord::star> {
public:
    int maxStar() const { return highest(&Record::star, 1); }
};
extern qyArtiFactStarTable g_ArtiFactStarTable;
