#pragma once
#include "battle/skill/Skills.h"

// What several fighters do alike.

/// Strikes the skill's targets column by column from the front.
inline Cast& sweepColumns(Cast& cast, const qyBaseSkill& skill, BattleTime apart = 5_f) {
    for (const int column : {1, 2, 3}) {
        if (column > 1) cast.wait(apart);
        cast.strike([&skill, column] {
            return skill.targetList.where([column](const qyHero& target) {
                return getTargetFormationColumn(target.getFormationIndex()) == column;
            });
        });
    }
    return cast;
}

/// The place of the front slot in the unit's row.
inline CombatPos frontOfRow(const qyHero& hero) {
    return getFormationRowFrontPos(hero.forceType, hero.getFormationIndex(), 0);
}

/// Off while a skill of the unit plays in place of its fall and its return.
inline void showDeathAndReturn(qyHero& hero, bool shows) {
    hero.look.playsDeath = shows;
    hero.reviveSequence = shows ? ANIMATION_SEQUENCE_IDLE : std::string_view{};
}
