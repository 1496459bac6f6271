/*
 * Five skills share one counter, hero->energy, and pass a cast along. A main skill plays its own
 * steps, then offers the cast to qyCaocaoSP_3. That one plays when the counter is full and offers
 * on to qyCaocaoSP_4; otherwise it hands over directly to qyCaocaoSP_4, which plays only while at
 * least two enemies carry the WEIZHEN buff. Hits that put on this buff fill the counter.
 */
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// Caocao, king of Wei, cows his enemies and spurs on the ally who strikes hardest.

namespace {

/// Strengthens the ally with the highest physical attack.
class qyCaocaoSPSpur : public qyBaseSkill {
protected:
    // Set in the constructor because an initMy here would be replaced by those of qyCaocaoSP_3 and
    // qyCaocaoSP_4.
    qyCaocaoSPSpur() { aimAt(ESideType::Self, ETargetType::Condition_MaxPhyAttack); }
    void spur(qyHero& ally, int turns) {
        effect(ally, skillRecord->targetEffectId);
        // Both amounts come from virtual getters asked per ally, which is how qyCaocaoSP_2 changes
        // them without a spur of its own.
        createBuff(ally, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, getDamageRatio(ally), getDamageAbs(ally),
                   turns);
    }
};

/// Follows his casts while two enemies are cowed.
class qyCaocaoSP_4 final : public qyCaocaoSPSpur {
    void initMy() override { damageRatio = 0.4; }
    void action(Cast& cast) override {
        if (enemies().where([](qyHero& enemy) { return enemy.has(BUFF_TYPE_MISC_WEIZHEN); }).size() < 2)
            return;
        cast.aim().rise().bombEffect(skillRecord->riseAttackEffectId);
        cast.at(19_f)
            .each([this](qyHero& ally) { spur(ally, 1); })
            .sound("audio/sound/rise_normal.mp3")
            .rest()
            .retreat()
            .finish();
    }
};

/// Follows his casts when he has cowed four times, and gives MP too.
class qyCaocaoSP_3 final : public qyCaocaoSPSpur {
    void initMy() override {
        damageRatio = 0.2;
        hero->energy.show(4);
    }
    void action(Cast& cast) override {
        if (!hero->energy.isFull()) {
            if (auto* next = sibling<qyCaocaoSP_4>()) next->actFor(*srcSkill);
            return;
        }
        cast.aim().rise().at(18_f).each([this](qyHero& ally) {
            spur(ally, 2);
            ally.addMpAndTell(50);
        });
        cast.sound("audio/sound/rise_normal.mp3").rest().offer<qyCaocaoSP_4>().finish();
        // With no ally to strengthen, the count is kept for a later cast.
        if (!targetList.empty()) hero->energy.clearCount();
    }
};

class qyCaocaoSPBlow : public qyBaseSkill {
protected:
    void cow(qyHero& enemy) {
        createBuff(enemy, BUFF_TYPE_MISC_WEIZHEN);
        // qyCaocaoSP_3 sets up the counter in its initMy and also spends it, so without that skill
        // nothing is counted.
        if (sibling<qyCaocaoSP_3>()) hero->energy.addCount();
    }
};

/// Cows whom he hits.
class qyCaocaoSP_0 final : public qyCaocaoSPBlow {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        cast.aim().rise({.effect = false}).charge(19_f).riseEffect().at(34_f).strike();
        cast.rest().retreat().offer<qyCaocaoSP_3>().finish();
    }
    void onHurt(const Hit& hit) override { cow(hit.target); }
};

/// Two blows: the enemy with more MP loses it all, the other is cowed.
class qyCaocaoSP_1 final : public qyCaocaoSPBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_2);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise({.sequence = "skill1_1"}).wait(40_f);
        if (targetList.empty()) return;
        qyHero& first = *targetList.first();
        // With a single target this is the same enemy as first: its MP equals itself, so the first
        // blow is the draining one and the second the cowing one. With two, 300 MP against 200
        // makes the first blow drain, and so does a tie.
        qyHero& second = *targetList[targetList.size() - 1];
        const bool firstIsRicher = first.curMp >= second.curMp;
        blow(cast, first, firstIsRicher);
        blow(cast, second, !firstIsRicher);
        cast.move(hero->getFixPosition(), {})
            .animate("skill1_3")
            .effect(skillRecord->targetEffectId)
            .wait(20_f);
        cast.undark().retreat().offer<qyCaocaoSP_3>().finish();
    }
    void blow(Cast& cast, qyHero& target, bool drains) {
        cast.aimAnew([&target] { return HeroList{&target}; })
            .charge({})
            .rise({.sequence = "skill1_2", .effect = false});
        // onHurt isn't told which blow a hit belongs to, so the flag is set as a step of the cast,
        // ahead of this blow's strike.
        cast.run([this, &target, drains] {
            drains_ = drains;
            effect(target, skillRecord->riseAttackEffectId);
        });
        cast.at(17_f).sound("audio/sound/vo_male.mp3").strike().at(40_f);
    }
    void onHurt(const Hit& hit) override {
        if (!drains_) return cow(hit.target);
        hit.target.addMp(-hit.target.curMp);
        bubble(hit.target, ECombatBubble::MpDown);
    }

    bool drains_ = false;
};

/// Counts twice for an ally of Wei.
class qyCaocaoSP_2 final : public qyCaocaoSPSpur {
    void action(Cast& cast) override {
        cast.aim()
            .rise()
            .at(22_f)
            .each([this](qyHero& ally) { spur(ally, 1); })
            .sound("audio/sound/rise_normal.mp3");
        cast.rest().retreat().offer<qyCaocaoSP_3>().finish();
    }
    // Ratio and absolute part double together: with a base of 100 an ally of Wei gets 1.4 and 200,
    // another 0.7 and 100.
    double getDamageRatio(const qyHero& ally) override { return ally.isCountryWei() ? 1.4 : 0.7; }
    double getDamageAbs(const qyHero& ally) override {
        return getDamageAbsBase() * (ally.isCountryWei() ? 2 : 1);
    }
};

const bool added = qySkillSystem::add<qyCaocaoSP_0, qyCaocaoSP_1, qyCaocaoSP_2, qyCaocaoSP_3, qyCaocaoSP_4>(
    1111, "CaocaoSP");

}  // namespace
