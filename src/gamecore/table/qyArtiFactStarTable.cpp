/*
 * Gives the column order of the star rows and finds the highest star.
 */
#include "gamecore/table/qyArtiFactStarTable.h"

Columns<qyArtiFactStarRecord> qyArtiFactStarTable::columns() const {
    using R = qyArtiFactStarRecord;
    return {&R::star, &R::upgradeNum, &R::attrRate, &R::fvRate};
}

int qyArtiFactStarTable::maxStar() const {
    // An empty table yields star 1.
    int highest = 1;
    for (const auto& row : records()) highest = std::max(highest, row.star);
    return highest;
}
