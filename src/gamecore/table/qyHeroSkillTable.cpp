#include "gamecore/table/qyHeroSkillTable.h"

double qyHeroSkillRecord::valueAt(int level) const {
    // Floor of 0.2 x level + 1.8, in whole numbers.
    const int step = (level + 9) / 5;
    return (skillBase + skillGrowth * level) * step * 0.5;
}

Columns<qyHeroSkillRecord> qyHeroSkillTable::columns() const {
    using R = qyHeroSkillRecord;
    return {&R::id,          &R::name,        &R::descBase,       &R::descLevel,
            &R::icon,        &R::upgradeId,   &R::riseEffectId,   &R::riseAttackEffectId,
            &R::flyEffectId, &R::hitEffectId, &R::targetEffectId, &R::skillBase,
            &R::skillGrowth, &R::fvBase,      &R::fvGrowth};
}
