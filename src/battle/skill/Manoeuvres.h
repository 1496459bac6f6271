#pragma once
#include "battle/skill/Skills.h"

// What several fighters do alike.

/// Takes that much MP, or what there is, from one unit and gives it to the other.
inline void stealMp(qyHero& thief, qyHero& victim, double most) {
    const double taken = std::min(victim.curMp, most);
    if (taken <= 0) return;
    victim.addMpAndTell(-taken);
    thief.addMpAndTell(taken);
}

/// Who has most of something; the first of equals, nobody of an empty list.
template <class Measure>
qyHero* mostOf(const HeroList& heros, Measure measure) {
    return heros.empty() ? nullptr : *std::ranges::max_element(heros, {}, measure);
}

/// Strikes the skill's targets column by column from the front, five frames apart.
inline Cast& sweepColumns(Cast& cast, const qyBaseSkill& skill) {
    for (const int column : {1, 2, 3}) {
        if (column > 1) cast.wait(5_f);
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
