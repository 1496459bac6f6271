/*
 * Lists the skill upgrade columns and reads the god level needed.
 */
#include "gamecore/table/qyGodSkillUpgradeTable.h"

Columns<qyGodSkillUpgradeRecord> qyGodSkillUpgradeTable::columns() const {
    using R = qyGodSkillUpgradeRecord;
    return {&R::skilllv, &R::godlv, &R::costitemCount, &R::costgold, &R::successrate};
}

// A skill level without a row asks for level 1.
int qyGodSkillUpgradeTable::getSkillUpNeedLv(int skillLevel) const {
    const auto* row = getRecord(skillLevel);
    return row ? row->godlv : 1;
}
