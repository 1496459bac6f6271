#pragma once
#include "battle/buff/kind/ControlBuffs.h"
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

/// Strikes every target in a way of its own, in time with the figure's swing.
inline Cast& strikeEach(Cast& cast, const qyBaseSkill& skill, std::function<void(qyHero&)> blow) {
    return cast.strike([&skill, blow = std::move(blow)] {
        for (qyHero* target : HeroList(skill.targetList)) blow(*target);
        return HeroList{};
    });
}

/// The place of the front slot in the unit's row.
inline CombatPos frontOfRow(const qyHero& hero) {
    return getFormationRowFrontPos(hero.forceType, hero.getFormationIndex(), 0);
}

/// More damage of that kind for the rest of the battle, and words over the unit that say so.
inline void strengthen(qyHero& hero, EAttackType kind, double ratio, double flat = 0) {
    hero.damageOf(kind).ratio += ratio;
    hero.damageOf(kind).abs += flat;
    hero.battle.view.bubble(
        hero, kind == EAttackType::Magic ? ECombatBubble::MagicDamageUp : ECombatBubble::PhysicDamageUp);
}

/// One debuff out of six, the same for all of them.
inline void afflictAtRandom(qyHero& by, const HeroList& victims) {
    constexpr int kDebuffs[] = {BUFF_TYPE_CONTROL_CANFEI, BUFF_TYPE_CONTROL_HUNLUAN,
                                BUFF_TYPE_MISC_ZUZHOU,    BUFF_TYPE_CONTROL_LIJIE,
                                BUFF_TYPE_MISC_JIAOXIE,   BUFF_TYPE_CONTROL_CHENMO};
    const int debuff = kDebuffs[by.battle.dice.random(0, 5)];
    const bool isControl = debuff == BUFF_TYPE_CONTROL_CANFEI || debuff == BUFF_TYPE_CONTROL_CHENMO;
    qyBuffSystem& buffs = by.battle.buffs;
    for (qyHero* victim : victims)
        isControl ? buffs.createControlBuff(&by, *victim, debuff) : buffs.createBuff(&by, *victim, debuff);
}

/// Off while a skill of the unit plays in place of its fall and its return.
inline void showDeathAndReturn(qyHero& hero, bool shows) {
    hero.look.playsDeath = shows;
    hero.reviveSequence = shows ? ANIMATION_SEQUENCE_IDLE : std::string_view{};
}
