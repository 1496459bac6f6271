/*
 * Lists the columns that weigh attributes for fight value.
 */
#include "gamecore/table/qyFvAttrTable.h"

Columns<qyFvAttrRecord> qyFvAttrTable::columns() const {
    using R = qyFvAttrRecord;
    return {&R::attr, &R::value};
}
