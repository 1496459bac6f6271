/*
 * The blows share a base that heals him by 15% of a hit's damage once qyGanningSP_3 is among his
 * skills. qyGanningSP_0 works as a loop: each blow notes whether its target is shielded, clears
 * the shield, adds energy, and then either hands over to qyGanningSP_4, which needs full energy,
 * or strikes again. Skills 0, 1 and 2 weave qyGanningSP_3 in before their first strike, so that
 * its buff can count for it. An override of onHurt has to end with the shared one, or the heal is
 * lost.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Manoeuvres.h"

// GanningSP raids by night: he breaks shields, spreads uproar and thrives on his own debuffs.

namespace {

/// Before a cast he shakes off his debuffs and is the stronger for each.
class qyGanningSP_3 final : public qyBaseSkill {
    void actionEx(Cast& cast) override {
        if (!buffs().heroHasDebuffThisRound(*hero)) return;
        cast.rise().at(18_f).run([this] {
            // The number of debuffs removed scales both parts of the buff: three give a ratio of
            // 0.45 and three times the flat amount. Zero skips the buff.
            if (const int shaken = buffs().removeHeroAllDebuff(*hero))
                createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.15 * shaken,
                           getDamageAbsBase() * shaken, 1);
        });
        cast.rest().retreat();
    }
};

/// With that passive all his blows heal him.
class qyGanningSPBlow : public qyBaseSkill {
protected:
    void onHurt(const Hit& hit) override {
        if (sibling<qyGanningSP_3>()) hero->cure(hero, hit.damage * 0.15);
    }
};

/// The fifth broken shield sets off a strike on everybody.
class qyGanningSP_4 final : public qyGanningSPBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.15;
        skillDurationTime = 28_f;
        hero->energy.show(5);
    }
    void action(Cast& cast) override {
        // The loop in qyGanningSP_0 offers this skill a turn after each blow; this check holds it
        // back until the energy is full.
        if (!hero->energy.isFull()) return;
        cast.aim().run([this] { hero->energy.clearCount(); });
        cast.rise().targetEffect().at(28_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        createBuff(hit.target, BUFF_TYPE_MISC_CAOZA);
        qyGanningSPBlow::onHurt(hit);
    }
};

/// Strikes on for as long as he finds shields to break, five times at most.
class qyGanningSP_0 final : public qyGanningSPBlow {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        // Repeats enter through raid and not through here, so the count lasts for the whole chain,
        // and the passive is woven in before the first blow only.
        blows_ = 0;
        raid(cast.aim().weave<qyGanningSP_3>());
    }
    void raid(Cast& cast) {
        ++blows_;
        // Noted before the strike, because onHurt clears the shield while goOn still has to know
        // that there was one.
        hasShield_ = !targetList.empty() && buffs().heroHasShield(*targetList.first());
        cast.charge().rise().at(11_f).strike().rest().retreat().run([this] { goOn(); }).finish();
    }
    void goOn() {
        // Once the storm starts, the chain ends, even if blows are left.
        if (auto* storm = sibling<qyGanningSP_4>(); storm && storm->actFor(*this)) return;
        // The blow just struck is already counted: after the fourth a fifth may follow, after the
        // fifth none. The new aim selects a target again.
        if (hasShield_ && blows_ < 5) actFor(*this, [this](Cast& cast) { raid(cast.aim()); });
    }
    void onHurt(const Hit& hit) override {
        if (hasShield_) {
            buffs().clearHeroShield(hit.target);
            hero->energy.addCount();
        } else {
            createBuff(hit.target, BUFF_TYPE_MISC_CAOZA);
        }
        qyGanningSPBlow::onHurt(hit);
    }

    int blows_ = 0;
    bool hasShield_ = false;
};

/// Falls on the lowest guard; if that was shielded, on the whole camp afterwards.
class qyGanningSP_1 final : public qyGanningSPBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinPhyDefend);
        sequenceName = "skill1_1";
        skillDurationTime = 56_f;
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim();
        HeroList camp = selectTarget(sideType, ETargetType::Random_5);
        // An empty camp doubles as the sign that there is no second act. The shield is looked up
        // before the first strike, and the later steps hold their own copies of the list.
        if (targetList.empty() || !buffs().heroHasShield(*targetList.first())) camp.clear();
        cast.opening().weave<qyGanningSP_3>().rise().run([this, camp] {
            for (const qyHero* enemy : camp) view().lifted(*enemy);
        });
        cast.at(25_f).charge(13_f).at(56_f).strike().rest().undark().retreat();
        if (!camp.empty()) storm(cast, camp);
        cast.finish();
    }
    void storm(Cast& cast, const HeroList& camp) {
        cast.rise({.sequence = "skill1_2", .lasts = 57_f, .effect = false});
        cast.move(camp.first()->getBeattackPosition(*hero, skillSeqIndex), 18_f)
            .effect(skillRecord->riseAttackEffectId);
        cast.at(37_f).strike([camp] { return camp; }).run([this] { spreadUproar(); }).rest().retreat();
    }
    void spreadUproar() {
        // These two are drawn afresh, apart from the camp just struck. Each has a roll of his own,
        // and a failed one spares him both the debuff and the loss of MP.
        for (qyHero* enemy : selectTarget(sideType, ETargetType::Random_2)) {
            if (!isSucceedRate(400)) continue;
            createBuff(*enemy, BUFF_TYPE_MISC_CAOZA);
            if (enemy->curMp > 1) enemy->addMpAndTell(-enemy->curMp);
        }
    }
};

/// Three blows that silence the weakest; then he and his victim share uproar and one more debuff.
class qyGanningSP_2 final : public qyGanningSPBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 2;
        // Has to agree with the three strikes in action.
        damageSectionCount = 3;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyGanningSP_3>().rise({.effect = false}).charge(12_f).riseEffect();
        cast.at(31_f).strike().at(35_f).strike().at(41_f).strike().rest().retreat();
        cast.each([this](qyHero& target) { shareDebuffs(target); }).finish();
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
        qyGanningSPBlow::onHurt(hit);
    }
    void shareDebuffs(qyHero& target) {
        // Runs after the third strike; if the cast dealt no damage, neither of the two gets a
        // debuff.
        if (damageDealt <= 0) return;
        createBuff(*hero, BUFF_TYPE_MISC_CAOZA);
        createBuff(target, BUFF_TYPE_MISC_CAOZA);
        afflictAtRandom(*hero, {&target, hero});
    }
};

const bool added =
    qySkillSystem::add<qyGanningSP_0, qyGanningSP_1, qyGanningSP_2, qyGanningSP_3, qyGanningSP_4>(
        3107, "GanningSP");

}  // namespace
