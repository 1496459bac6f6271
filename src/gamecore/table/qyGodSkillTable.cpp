/*
 * Lists a god skill's columns, from texts to factors.
 */
#include "gamecore/table/qyGodSkillTable.h"

Columns<qyGodSkillRecord> qyGodSkillTable::columns() const {
    using R = qyGodSkillRecord;
    return {&R::id, &R::name, &R::iconPath, &R::desc, &R::base1, &R::base2, &R::powerFactor, &R::lvlFactor};
}
