/*
 * Builds two attacks that also serve as the ultimate. qySunshangxiang_1 strikes no blow itself: it
 * lets qySunshangxiang_0 or qySunshangxiang_2 act for it, and these learn from srcSkill whether to
 * add the opening, the stun and the extra damage. Both put their blows between begin and end,
 * which weave in the strengthening of qySunshangxiang_3 before them and the healing of
 * qySunshangxiang_4 after them.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// Sunshangxiang's ultimate is one of her two other skills, made stronger.

namespace {

/// She hits harder after this, and takes less from the blades of a crowd.
class qySunshangxiang_3 final : public qyBaseSkill {
    void initMy() override {
        sequenceName = ANIMATION_SEQUENCE_SHOW;
        changesHit({EHitStep::RoundShield, 60}, EHitRole::Target, [this](double damage, Hit& hit) {
            // Counts the enemies at the moment of the hit: against four, physical damage of 100
            // becomes 70, against three it stays 100.
            if (!hit.attacker.isPhysic() || enemies().size() <= 3) return damage;
            return hit.softened(std::max(damage * 0.7, 1.0), ECombatBubble::JianMianPhysic);
        });
    }
    void actionEx(Cast& cast) override {
        cast.rise()
            .at(13_f)
            .run([this] { createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.3, getDamageAbsBase(), 1); })
            .rest();
    }
};

/// Heals her after her attacks, at half her hit points or less.
class qySunshangxiang_4 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void actionEx(Cast& cast) override {
        if (hero->getHpPercent() > 50) return;
        cast.rise().at(13_f).run([this] { cure(*hero, hero->physicAttack + getDamageAbsBase()); }).rest();
    }
};

class qySunshangxiangAttack : public qyBaseSkill {
protected:
    bool isForUltimate() const { return srcSkill->isUltimate(); }
    // The opening comes before the woven skill, and end lifts the darkness after its own, so both
    // extras play inside the ultimate. The two conditions must stay the same, or the darkness
    // would be opened without being lifted.
    Cast& begin(Cast& cast) {
        cast.aim();
        if (isForUltimate()) cast.opening();
        return cast.weave<qySunshangxiang_3>();
    }
    void end(Cast& cast) {
        cast.weave<qySunshangxiang_4>();
        if (isForUltimate()) cast.undark();
        cast.finish();
    }
    void onHurt(const Hit& hit) override {
        if (isForUltimate() && hero->isAwake() && isSucceedRate(500))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
    // Adds the ultimate's own values to those of the attack that stands in for it: an ultimate
    // ratio of 1 would turn the bomb's 2 into 3.
    double getDamageRatio(const qyHero&) override {
        return damageRatio + (isForUltimate() ? srcSkill->damageRatio : 0);
    }
    double getDamageAbs(const qyHero&) override {
        return getDamageAbsBase() + (isForUltimate() ? srcSkill->getDamageAbsBase() : 0);
    }
};

/// Goes for the weakest, twice as the ultimate. Awake, a kill heals her.
class qySunshangxiang_0 final : public qySunshangxiangAttack {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent); }
    void action(Cast& cast) override {
        slash(begin(cast));
        // The second slash goes to the same targets, since only begin aims.
        if (isForUltimate()) slash(cast);
        end(cast);
    }
    static void slash(Cast& cast) { cast.charge().rise().at(8_f).strike().rest().retreat(); }
    void onHurt(const Hit& hit) override {
        // Two heals follow a kill: for 200 damage, addHp gets the full 200 and cure gets 100. A
        // QTE repeat gives neither.
        if (hit.killed && hero->isAwake() && !isQteRedoing()) {
            hero->addHp(hero, hit.damage);
            cure(*hero, hit.damage * 0.5);
        }
        // Overriding onHurt hides the shared one, so it is called here to keep the ultimate's
        // chance to stun.
        qySunshangxiangAttack::onHurt(hit);
    }
};

/// A bomb whose damage the enemies share. Awake, the taunted take twice their part.
class qySunshangxiang_2 final : public qySunshangxiangAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        begin(cast).rise({.effect = false}).at(20_f).run([this] {
            const CombatPos front = getFormationRowCenterPos(enemySide(), 3);
            bombEffect(enemySide(), {front.x, front.y - 110}, skillRecord->targetEffectId);
        });
        end(cast.sound("audio/sound/bomb_2.mp3").wait(6_f).strike().rest().retreat());
    }
    double getDamageRatio(const qyHero& target) override {
        return qySunshangxiangAttack::getDamageRatio(target) * partOf(target);
    }
    double getDamageAbs(const qyHero& target) override {
        return qySunshangxiangAttack::getDamageAbs(target) * partOf(target);
    }
    // With four targets each takes a quarter, and a taunted one takes half when she is awake. The
    // others still take their quarter, so the parts may add up to more than one. The lower limit
    // of 1 prevents a division by zero on an empty list.
    double partOf(const qyHero& target) const {
        return (target.isChaofeng() && hero->isAwake() ? 2 : 1) /
               std::max(static_cast<double>(targetList.size()), 1.0);
    }
};

/// The coin chooses, once she has learnt both.
class qySunshangxiang_1 final : public qyBaseSkill {
    void action(Cast&) override {
        // Null means either that the coin fell the other way or that qySunshangxiang_2 isn't
        // there; both fall back on qySunshangxiang_0.
        qyBaseSkill* chosen = isSucceedRate(500) ? nullptr : sibling<qySunshangxiang_2>();
        if (!chosen) chosen = sibling<qySunshangxiang_0>();
        // Passing this skill as the source is what makes isForUltimate true in the chosen one.
        if (chosen) chosen->actFor(*this);
    }
};

const bool added = qySkillSystem::add<qySunshangxiang_0, qySunshangxiang_1, qySunshangxiang_2,
                                      qySunshangxiang_3, qySunshangxiang_4>(3014, "Sunshangxiang");

}  // namespace
