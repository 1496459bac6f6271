/*
 * Matches the columns of an artifact skill to its fields by their order.
 */
#include "gamecore/table/qyArtiFactSkillTable.h"

Columns<qyArtiFactSkillRecord> qyArtiFactSkillTable::columns() const {
    using R = qyArtiFactSkillRecord;
    return {&R::id, &R::name, &R::buffId, &R::baseVar, &R::baseGrowth, &R::setVal, &R::setGrowth, &R::type};
}
