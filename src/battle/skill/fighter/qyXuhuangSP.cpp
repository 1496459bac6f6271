/*
 * Taunts drive this kit: createControlBuff reports whether the taunt took hold, and only then does
 * the fourth skill's rally() heal and strengthen him. The normal attack calls rally() itself,
 * while two other skills go through the shared taunt() helper. rally() remembers the round it last
 * ran in, so several taunts in one round reward him once. Shields for his side come from his own
 * hit points or from the damage he deals.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// XuhuangSP guards his side by taunting, and every taunt that holds does him good.

namespace {

/// After a taunt that holds he recovers and hits harder, once a round.
class qyXuhuangSP_4 final : public qyBaseSkill {
public:
    void rally() {
        const int round = battle().round.getCurRound();
        // exchange() stores the current round and hands back the former one, so the first call in
        // a round passes and later ones leave here before any effect.
        if (std::exchange(lastRound_, round) == round) return;
        popupSkillBubble();
        view().animated(*hero, sequenceName, false);
        effect(*hero, skillRecord->riseEffectId);
        // Heals three tenths of what is missing: at 400 of 1000 that is 600 * 0.3 = 180.
        hero->cure(hero, (hero->maxHp - hero->curHp) * 0.3);
        createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.3, getDamageAbsBase(), 1);
    }

private:
    int lastRound_ = qyHero::kNoRound;
};

class qyXuhuangSPTaunting : public qyBaseSkill {
protected:
    void taunt(qyHero& enemy) {
        // The taunt is the left operand, so it is tried even when the hero lacks the fourth skill;
        // only the rally depends on that.
        if (auto* fourth = sibling<qyXuhuangSP_4>();
            createControlBuff(enemy, BUFF_TYPE_CONTROL_CHAOFENG) && fourth)
            fourth->rally();
    }
};

/// Taunts, and then shields an ally by his own hit points.
class qyXuhuangSP_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        cast.aim().rise({.effect = false}).charge(19_f).riseEffect().at(1.3_s).strike();
        cast.rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        auto* fourth = sibling<qyXuhuangSP_4>();
        // The taunt is tried first, whatever follows. A repeated attack, or a hero without the
        // fourth skill, gives neither shield nor rally.
        if (!createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG) || isQteRedoing() || !fourth) return;
        // The shield has to come before rally(), whose heal raises curHp: at 400 of 1000 it is
        // worth 120 now, but would be 174 after healing 180.
        if (qyHero* ally = selectAllies(ETargetType::Random_1).first())
            createShield(*ally, BUFF_TYPE_SHIELD_PHYSICMAGIC, hero->curHp * 0.3);
        fourth->rally();
    }
};

/// Shields his side, and keeps two of it wakeful.
class qyXuhuangSP_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().rise().sound("audio/sound/rise_normal.mp3").at(0.9_s);
        cast.each([this](qyHero& ally) {
            createShield(ally, BUFF_TYPE_SHIELD_PHYSICMAGIC, hero->maxHp * 0.3 + getDamageAbsBase());
        });
        cast.targetEffect().run([this] {
            // These allies are drawn anew when the step runs, apart from the target list that was
            // shielded.
            for (qyHero* ally : selectAllies(ETargetType::Random_2))
                createBuff(*ally, BUFF_TYPE_MISC_QINGXING);
        });
        cast.rest().retreat().undark().finish();
    }
};

/// Taunts the best fighter, or stuns one who is taunted already. The damage shields the weakest ally.
class qyXuhuangSP_2 final : public qyXuhuangSPTaunting {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxPhyAttack);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().rise({.effect = false}).charge(20_f).riseEffect().at(32_f).strike();
        cast.rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        // Must be read before the branches, since taunt() may put on the very buff tested here and
        // the shield below would then be doubled by mistake.
        const bool wasTaunted = hit.target.has(BUFF_TYPE_CONTROL_CHAOFENG);
        if (wasTaunted) {
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
        } else {
            taunt(hit.target);
        }
        for (qyHero* ally : selectAllies(ETargetType::Condition_MinHpPercent)) {
            // A hit of 200 gives a shield of 200 after a fresh attempt to taunt, and 400 if the
            // enemy was taunted already.
            createShield(*ally, BUFF_TYPE_SHIELD_PHYSICMAGIC, hit.damage * (wasTaunted ? 2 : 1));
            effect(*ally, skillRecord->targetEffectId);
        }
    }
};

/// He takes less damage, and three times in ten taunts who struck him.
class qyXuhuangSP_3 final : public qyXuhuangSPTaunting {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        damageRatio = 0.2;
        changesHit({EHitStep::RoundShield, 280}, EHitRole::Target,
                   [this](double damage, Hit& hit) { return hit.softened(lessened(damage, hit)); });
    }
    void action(Cast& cast) override {
        // A successful roll of 700 in a thousand means he does nothing, which leaves three in ten.
        // Without an attacker no roll is made.
        if (!hero->lastAttacker || isSucceedRate(700)) return;
        cast.rise().sound("audio/sound/rise_normal.mp3").at(13_f).run([this] {
            // Looked up again because this step runs later than the test above; whoever is the
            // last attacker by then gets taunted.
            if (hero->lastAttacker) taunt(*hero->lastAttacker);
        });
        cast.rest().finish();
    }
};

const bool added =
    qySkillSystem::add<qyXuhuangSP_0, qyXuhuangSP_1, qyXuhuangSP_2, qyXuhuangSP_3, qyXuhuangSP_4>(
        1112, "XuhuangSP");

}  // namespace
