/*
 * Matches artifact columns to fields by position, so a new column needs its field at the same
 * place.
 */
#include "gamecore/table/qyArtiFactTable.h"

Columns<qyArtiFactRecord> qyArtiFactTable::columns() const {
    using R = qyArtiFactRecord;
    return {&R::id,        &R::name,        &R::icon,   &R::quality,  &R::skillList, &R::phaseSkillList,
            &R::phaseBase, &R::phaseGrowth, &R::fvBase, &R::fvGrowth, &R::templateId};
}
