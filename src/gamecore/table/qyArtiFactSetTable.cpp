/*
 * Matches columns to the fields of a set by order alone, so moving a field changes what fills it.
 */
#include "gamecore/table/qyArtiFactSetTable.h"

Columns<qyArtiFactSetRecord> qyArtiFactSetTable::columns() const {
    using R = qyArtiFactSetRecord;
    return {&R::id,        &R::name,        &R::setList, &R::quality,  &R::skillList, &R::phaseSkillList,
            &R::phaseBase, &R::phaseGrowth, &R::fvBase,  &R::fvGrowth, &R::preshow,   &R::icon};
}
