/*
 * Builds a fighter around one shield buff. The guarding skills put it on him or on an ally, and
 * the blows look for it whenever their damage is worked out, so a shield gained or lost between
 * casts changes the next blow. Two small base classes hold what is shared: one the damage factor,
 * the other the giving of MP and shield. The passive that answers hits calls straight into the
 * healing skill, whose own action is kept for his death.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// Dingfeng guards against physical blows; awake he strikes harder from behind his shield.

namespace {

/// A blow that counts more while he is awake and shielded.
class qyDingfengBlow : public qyBaseSkill {
protected:
    double getDamageRatio(const qyHero&) override { return damageRatio * factor(); }
    double getDamageAbs(const qyHero&) override { return getDamageAbsBase() * factor(); }

    double whenShielded = 1;

private:
    // Both conditions must hold at the moment damage is computed. For the stunning skill the ratio
    // 2 then becomes 2 * 2 = 4; otherwise the factor is 1 and the ratio stays 2. The absolute part
    // is multiplied in the same way.
    double factor() const {
        return hero->isAwake() && hero->has(BUFF_TYPE_SHIELD_ROUNDREDUCE_DINGFENG) ? whenShielded : 1;
    }
};

/// Taunts.
class qyDingfeng_0 final : public qyDingfengBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        whenShielded = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim().charge().rise().at(14_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (!isQteRedoing()) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
    }
};

/// Stuns the enemy of most force.
class qyDingfeng_1 final : public qyDingfengBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxForce);
        damageRatio = 2;
        whenShielded = 2;
    }
    void action(Cast& cast) override {
        cast.aim().opening().charge().rise().at(27_f).run([this] {
            const qyHero& target = *targetList.first();
            bombEffect(target.forceType, target.position, skillRecord->targetEffectId);
        });
        cast.at(37_f).strike().rest().undark().retreat().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI); }
};

class qyDingfengGuard : public qyBaseSkill {
protected:
    // The shield's strength comes from the skill that calls, through its getDamageAbsBase(), also
    // when an ally receives it.
    void guard(qyHero& ally) {
        ally.addMpAndTell(20);
        createBuff(ally, BUFF_TYPE_SHIELD_ROUNDREDUCE_DINGFENG, 0.7, getDamageAbsBase(), 3);
    }
};

/// MP and his shield; awake he heals too.
class qyDingfeng_2 final : public qyDingfengGuard {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Self); }
    void action(Cast& cast) override {
        cast.aim().rise().at(11_f).run([this] {
            guard(*hero);
            if (hero->isAwake()) cure(*hero, hero->maxHp * 0.2);
        });
        cast.rest().retreat().finish();
    }
};

/// Heals his side when he rallies. Awake he leaves his shield to the sturdiest ally when he falls.
class qyDingfeng_4 final : public qyDingfengGuard {
public:
    // Runs inside the cast of qyDingfeng_3, not as a cast of its own, so it shows its bubble
    // itself. The share is taken from his max HP, not the ally's: with 10,000 each ally gets 500
    // plus the base amount.
    void healAll() {
        popupSkillBubble(1_s);
        for (qyHero* ally : allies()) cure(*ally, hero->maxHp * 0.05 + getDamageAbsBase());
    }

private:
    void initMy() override {
        // Only an awake hero is given the death trigger; otherwise the trigger type is left as it
        // was.
        if (hero->isAwake()) passiveTriggerType = EPassiveTriggerType::DeathAttack;
    }
    void action(Cast& cast) override {
        if (!hero->isAwake() || allies().empty()) return;
        cast.lastBreath().at(COMBAT_DEATHATTACK_HITFRAME).run([this] {
            // The heir is chosen when this frame comes, not when the cast is queued, and may be
            // nobody by then. Sturdiest means most current HP, not max HP.
            if (qyHero* heir = allies().most(&qyHero::curHp)) guard(*heir);
        });
        cast.rest().finish();
    }
};

/// Hit while under a debuff he rallies, once in a round.
class qyDingfeng_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void action(Cast& cast) override {
        const int round = battle().round.getCurRound();
        // The order of the two tests matters. The round is stored only when a debuff was found, so
        // a hit without one doesn't use up the round's chance. With lastRound_ at 2 in round 3,
        // the first such hit gets 2 back, stores 3 and goes on; the next gets 3 and stops.
        if (!buffs().heroHasDebuffThisRound(*hero) || std::exchange(lastRound_, round) == round) return;
        cast.rise().at(17_f).run([this] {
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.5, getDamageAbsBase(), 3);
            if (auto* care = sibling<qyDingfeng_4>()) care->healAll();
        });
        cast.sound("audio/sound/skill_buff1.mp3").rest().retreat().finish();
    }

    int lastRound_ = 0;
};

const bool added = qySkillSystem::add<qyDingfeng_0, qyDingfeng_1, qyDingfeng_2, qyDingfeng_3, qyDingfeng_4>(
    3010, "Dingfeng");

}  // namespace
