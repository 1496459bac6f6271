/*
 * Lists the quality fields in the order of their data columns.
 */
#include "gamecore/table/qyArtiFactQualityTable.h"

Columns<qyArtiFactQualityRecord> qyArtiFactQualityTable::columns() const {
    using R = qyArtiFactQualityRecord;
    return {&R::quality, &R::attrRate, &R::fvRate, &R::cuilianCost};
}
