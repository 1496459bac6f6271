/*
 * Ties the columns of a treasure row to the record's fields, chapter and level first.
 */
#include "gamecore/table/qyTreaSureTable.h"

Columns<qyTreaSureRecord> qyTreaSureTable::columns() const {
    using R = qyTreaSureRecord;
    return {&R::chapterId, &R::levelId,    &R::scenePath, &R::boxTimes,
            &R::randAward, &R::randAward2, &R::boxAward};
}
