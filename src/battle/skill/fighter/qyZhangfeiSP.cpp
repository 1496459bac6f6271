/*
 * Registers five skills that work together through the counter in hero->energy. qyZhangfeiSP_0,
 * qyZhangfeiSP_2 and qyZhangfeiSP_4 add to it; the first two then call releaseFor on
 * qyZhangfeiSP_1, which acts and empties the counter if it is full. Energy that qyZhangfeiSP_4
 * adds therefore waits for the end of a later attack. qyZhangfeiSP_3 is woven into the casts of
 * the other three attacks and strikes before their own blows.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/LayerBuffs.h"
#include "battle/skill/Skills.h"

// ZhangfeiSP gathers energy with his blows; at ten his ultimate follows for free. Debuffs make a giant of
// him.

namespace {

/// A dash at anybody before each of his attacks, which may stun those weaker than he.
class qyZhangfeiSP_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        sequenceName = ANIMATION_SEQUENCE_SKILL2;
        damageRatio = 0.5;
    }
    // Has no finish(), since the steps join the cast of the skill that weaves them in, which goes
    // on afterwards.
    void actionEx(Cast& cast) override {
        cast.aim().rise({.effect = false}).at(21_f).charge(20_f).strike().rest().retreat();
    }
    void onHurt(const Hit& hit) override {
        if (hit.target.physicAttack < hero->physicAttack && isSucceedRate(500))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// Knocks one enemy down; the shock hurts all others, and may stun them too.
class qyZhangfeiSP_1 final : public qyBaseSkill {
public:
    void releaseFor(qyBaseSkill& source) {
        // The counter is cleared only once actFor has accepted; a refusal leaves it full for the
        // next attempt.
        if (hero->energy.isFull() && actFor(source)) hero->energy.clearCount();
    }

private:
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyZhangfeiSP_3>().rise().targetEffect();
        cast.at(50_f).sound("audio/sound/attack_lxh_rx.mp3").at(64_f).charge(20_f);
        cast.at(100_f).sound("audio/sound/skill_dongzhuo.mp3").at(114_f).strike();
        // The second blow takes everyone outside targetList, so no enemy is hit by both.
        cast.strike(
            [this] { return enemies().where([this](const qyHero& enemy) { return isBystander(enemy); }); });
        cast.rest().undark().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (!isBystander(hit.target) || isSucceedRate(500))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
    // Both blows share these figures, so the target's place in or out of targetList decides them:
    // with a base of 100, the chosen enemy takes ratio 2 plus 100, a bystander 0.6 plus 30.
    double getDamageRatio(const qyHero& target) override { return isBystander(target) ? 0.6 : 2; }
    double getDamageAbs(const qyHero& target) override {
        return getDamageAbsBase() * (isBystander(target) ? 0.3 : 1);
    }
    bool isBystander(const qyHero& enemy) const { return !targetList.contains(&enemy); }
};

/// His spear bounces from enemy to enemy, four hits at most.
class qyZhangfeiSP_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_2);
        damageRatio = 0.3;
        hero->energy.show(10);
        hero->canExecQte = false;
    }
    HeroList chooseTargets() override { return {anyBut(nullptr)}; }
    void action(Cast& cast) override {
        hits_ = 0;
        cast.aim().weave<qyZhangfeiSP_3>().rise().at(12_f).volley();
        cast.rest().finishMissile(ECastEnd::LastMissile);
    }
    void onStruck(const Hit& hit) override {
        if (hit.damage > 0) hero->energy.addCount();
        qyHero* next = anyBut(&hit.target);
        // The count rises even when the hit did no damage or nobody is left to bounce to. Hits 1
        // to 3 launch the spear on, the fourth ends the flight, and only an ended flight may
        // release the ultimate.
        if (++hits_ < 4 && next) return launch(*next, hit.target);
        // He may have cast his ultimate while the spear still flew.
        if (isActioning()) sibling<qyZhangfeiSP_1>()->releaseFor(*this);
    }
    // Null leaves nobody out, as for the first throw; the result is null when the selection holds
    // no one else.
    qyHero* anyBut(const qyHero* last) {
        return selectTarget(sideType, targetType)
            .where([last](const qyHero& enemy) { return &enemy != last; })
            .first();
    }

    int hits_ = 0;
};

/// Dashes at an enemy, through all who stand before it.
class qyZhangfeiSP_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyZhangfeiSP_3>().rise().at(21_f);
        if (targetList.empty()) return;
        const HeroList line{before(6), before(3), targetList.first()};
        // Keeps the whole dash at 20 frames: three enemies take 10 + 5 + 5, two take 15 + 5, one
        // takes 20.
        BattleTime way = 20_f - 5_f * (std::ssize(line) - 1);
        for (qyHero* enemy : line) {
            cast.move(enemy->getBeattackPosition(*hero, skillSeqIndex), std::exchange(way, 5_f));
            const bool isLast = enemy == targetList.first();
            cast.strike([this, enemy, isLast] {
                // Those in between may have died by the time the blow lands, so they are checked
                // then.
                return isLast ? targetList : HeroList{enemy}.where(std::not_fn(&qyHero::isDie));
            });
        }
        cast.rest().retreat().run([this] { sibling<qyZhangfeiSP_1>()->releaseFor(*this); }).finish();
    }
    void onHurt(const Hit&) override { hero->energy.addCount(2); }
    // A target at index 7 has 1 and 4 before it.
    qyHero* before(int slots) const {
        return battle().getLiveHeroByFormationIndex(enemySide(),
                                                    targetList.first()->getFormationIndex() - slots);
    }
};

/// After a debuff he grows, ten times at most, and is healed by that.
class qyZhangfeiSP_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        hero->set(EStatus::AnswersControl);
    }
    void onBuffReceived(const qyBaseBuff& buff) override { hitDebuff_ = hitDebuff_ || buff.isDebuff(); }
    void action(Cast& cast) override {
        // Reading the flag clears it, so several debuffs since the last action count as one.
        if (!std::exchange(hitDebuff_, false)) return;
        cast.rise().at(10_f).run([this] {
            hero->energy.addCount();
            // Checked before the new layer is added: with nine layers he is still healed, with ten
            // he gains only energy.
            if (buffs().getLayers(*hero, BUFF_TYPE_MISC_JUDAHUA) < 10)
                hero->cure(hero, hero->physicAttack * 0.5 + getDamageAbsBase());
            createLayers(*hero, BUFF_TYPE_MISC_JUDAHUA);
        });
        cast.rest().retreat().finish();
    }

    bool hitDebuff_ = false;
};

const bool added =
    qySkillSystem::add<qyZhangfeiSP_0, qyZhangfeiSP_1, qyZhangfeiSP_2, qyZhangfeiSP_3, qyZhangfeiSP_4>(
        2107, "ZhangfeiSP");

}  // namespace
