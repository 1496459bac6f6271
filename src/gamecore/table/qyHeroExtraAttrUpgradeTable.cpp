/*
 * Lists the columns of extra attributes: the fragments a level costs, then health, attacks and
 * defences.
 */
#include "gamecore/table/qyHeroExtraAttrUpgradeTable.h"

Columns<qyHeroExtraAttrUpgradeRecord> qyHeroExtraAttrUpgradeTable::columns() const {
    using R = qyHeroExtraAttrUpgradeRecord;
    return {&R::id,
            &R::lvl,
            &R::costFrag,
            &R::addHp,
            &R::addPhysicAttack,
            &R::addPhysicDefend,
            &R::addMagicAttack,
            &R::addMagicDefend};
}
