#pragma once
#include "battle/HeroList.h"
#include "battle/qyCombatDefine.h"
#include "battle/skill/qySkillDefine.h"

class Battle;
class qyBaseSkill;

/// Finds the units that a skill acts on.
class qyTargetHandler {
public:
    /// Nobody when nobody fits. Random rules throw the battle's dice, however little of the result is used.
    static HeroList selectTarget(qyHero& hero, const qyBaseSkill& skill, ESideType side,
                                 ETargetType targetType, ESubTargetType subTargetType);

    /// A skill's own choice when its unit must strike somebody: as many, and him first. A combo or a duel
    /// leaves only those whom it holds the unit to.
    static HeroList heed(const qyHero& hero, const qyBaseSkill& skill, const HeroList& chosen);

    /// The living of the target's side in its row.
    static HeroList rowHeros(qyHero& target);
    /// The target, if it lives, and the other living of its side in its column.
    static HeroList columnHeros(qyHero& target);
    /// The target, alive or not, and the living beside, before and behind it.
    static HeroList tenHeros(qyHero& target);
    /// The living on a slot and around it, whether somebody stands there or not.
    static HeroList tenHerosEx(Battle& battle, ForceType side, int slot);

    /// Shuffles without touching the dice.
    static void randomTargetList(Battle& battle, HeroList& list);
};
