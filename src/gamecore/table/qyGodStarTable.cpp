/*
 * Lists the cost and power columns of god stars.
 */
#include "gamecore/table/qyGodStarTable.h"

Columns<qyGodStarRecord> qyGodStarTable::columns() const {
    using R = qyGodStarRecord;
    return {&R::id, &R::costitemCount, &R::costgold, &R::power};
}
