/*
 * Five skills of one fighter, registered together as a set. The normal attack, the ultimate and
 * the second skill each weave in qyZhangjiaoSP_3 before their own rise, so its shelter or
 * punishment comes first. qyZhangjiaoSP_4 plays no steps: the others look it up with sibling and
 * change their behaviour when it is there. Confusion ties the set together, since it is laid on by
 * hits and read again when targets are picked and damage is worked out.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBoostedSkill.h"

// ZhangjiaoSP confuses his enemies, who then count as Qun, and punishes the confused.

namespace {

/// Strengthens his normal attack and his ultimate, lets the ultimate confuse, and opens the battle with it.
class qyZhangjiaoSP_4 final : public qyBaseSkill {
    void initMy() override {
        // Read by qyZhangjiaoSP_1, which adds it to 1 as a factor on its own ratio.
        damageRatio = 0.3;
        hero->reviveSequence = sequenceName;
    }
};

/// Before each attack he sheds his debuffs and strikes the confused; among six of Qun he is untouchable
/// instead.
class qyZhangjiaoSP_3 final : public qyBaseSkill {
    void initMy() override {
        sideType = ESideType::Enemy;
        damageRatio = 0.3;
    }
    void actionEx(Cast& cast) override {
        const auto ofQun = [this](ForceType side) {
            return battle().getLiveCountryCount(side, ECountryType::Qun);
        };
        // The living of both sides count together: two on the left and four on the right make six
        // and give shelter, while five lead to punish.
        ofQun(ForceType::Left) + ofQun(ForceType::Right) >= 6 ? shelter(cast) : punish(cast);
    }
    void shelter(Cast& cast) {
        cast.rise({.sequence = "skill3_2", .name = false, .effect = false})
            .effect(skillRecord->riseAttackEffectId);
        cast.at(12_f).run([this] { createWudiImmuneShield(*hero, 1); }).wait(36_f);
    }
    void punish(Cast& cast) {
        targetList = enemies().where([](const qyHero& enemy) { return enemy.is(EStatus::Hunluan); });
        cast.rise({.sequence = "skill3_1"}).run([this] { buffs().removeHeroAllDebuff(*hero); });
        // The confused are picked before the blow is played, so those who have died by the time it
        // lands are dropped here.
        const auto whoStand = [this] { return targetList.where(std::not_fn(&qyHero::isDie)); };
        cast.at(12_f).aimAnew(whoStand).targetEffect().strike().wait(18_f);
    }
};

/// Lightning on all enemies, twice as hard on the confused. After a kill it strikes the weakest once more.
class qyZhangjiaoSP_1 final : public qyBaseSkill {
    static constexpr BattleTime kHitFrame = 62_f;

    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        // The skill object outlives the cast, and a flag left from an earlier follow-up would cost
        // this strike its doubling.
        isFollowUp_ = false;
        cast.aim().opening().weave<qyZhangjiaoSP_3>().rise().bombEffect(skillRecord->riseAttackEffectId);
        cast.at(kHitFrame - 5_f).targetEffect().at(kHitFrame).strike().rest().undark();
        cast.offer([this](Cast& again) { followUp(again); }).finish();
    }
    void followUp(Cast& cast) {
        // Without a kill no steps are added, and the cast goes straight on to its finish.
        if (!hasKilled) return;
        isFollowUp_ = true;
        cast.aim(selectTarget(sideType, ETargetType::Condition_MinHpPercent))
            .targetEffect()
            .wait(5_f)
            .strike();
        // Waits out what the animation has left after the hit frame; the floor keeps the wait
        // positive when the animation is no longer than 62 frames.
        cast.wait(std::max(hero->getAnimDuration(sequenceName) - kHitFrame, 0.1_s)).finish();
    }
    void onHurt(const Hit& hit) override {
        if (sibling<qyZhangjiaoSP_4>() && isSucceedRate(300))
            createBuff(hit.target, BUFF_TYPE_CONTROL_HUNLUAN);
    }
    double getDamageRatio(const qyHero& target) override {
        const auto* boost = sibling<qyZhangjiaoSP_4>();
        // A confused target takes 2 * 1.3 = 2.6 in the first strike, and 1.3 in the follow-up.
        return times(target) * (boost ? 1 + boost->damageRatio : 1);
    }
    double getDamageAbs(const qyHero& target) override {
        const auto* boost = sibling<qyZhangjiaoSP_4>();
        // Only his own amount is doubled. With 100 here and 40 from the sibling, a confused target
        // takes 240, not 280.
        return times(target) * getDamageAbsBase() + (boost ? boost->getDamageAbsBase() : 0);
    }
    double times(const qyHero& target) const { return !isFollowUp_ && target.is(EStatus::Hunluan) ? 2 : 1; }

    bool isFollowUp_ = false;
};

/// A talisman that confuses.
class qyZhangjiaoSP_0 final : public qyBoostedSkill<qyZhangjiaoSP_4> {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        if (sibling<qyZhangjiaoSP_4>() && !triggered) {
            // Stays false when the ultimate could not be started, so the talisman is thrown now
            // and the next normal attack tries again.
            triggered = sibling<qyZhangjiaoSP_1>()->actFor(*this);
            if (triggered) return;
        }
        cast.aim().weave<qyZhangjiaoSP_3>().rise().at(22_f).volley().rest().finishMissile();
    }
    void onHurt(const Hit& hit) override { createBuff(hit.target, BUFF_TYPE_CONTROL_HUNLUAN); }
};

/// Shoots at the weakest enemy; if that is confused, at another too, who catches it.
class qyZhangjiaoSP_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim();
        // Set anew in each cast, to null if the first target is not confused, so that no pointer
        // from an earlier cast remains.
        anotherTarget_ =
            !targetList.empty() && targetList.first()->is(EStatus::Hunluan) ? anyOther() : nullptr;
        targetList.add(anotherTarget_);
        cast.weave<qyZhangjiaoSP_3>().rise().at(15_f).volley().rest().finishMissile();
    }
    void onHurt(const Hit& hit) override {
        // The weakest enemy is never confused by this hit, only the additional one.
        if (&hit.target == anotherTarget_) createBuff(hit.target, BUFF_TYPE_CONTROL_HUNLUAN);
    }
    qyHero* anyOther() const {
        // Leaves out those already aimed at, so this must run before the second target joins the
        // list.
        HeroList others =
            enemies().where([this](const qyHero& enemy) { return !targetList.contains(&enemy); });
        qyTargetHandler::randomTargetList(battle(), others);
        return others.first();
    }

    qyHero* anotherTarget_ = nullptr;
};

// The initialiser does the registering as the program starts; the value itself is not read here.
const bool added =
    qySkillSystem::add<qyZhangjiaoSP_0, qyZhangjiaoSP_1, qyZhangjiaoSP_2, qyZhangjiaoSP_3, qyZhangjiaoSP_4>(
        4110, "ZhangjiaoSP");

}  // namespace
