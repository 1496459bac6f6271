/*
 * Three pieces of state tie the skills together: the cruelty counter, owned by qySunhaoSP_0 and
 * reached through hero->counter; the store in hero->accumulator, sized by qySunhaoSP_3; and the
 * ruler, kept in qySunhaoSP_4. Blows move the counter, and harm to his own side or the hits of
 * qySunhaoSP_2 fill the store. The skills 0 and 2, and the revival in qySunhaoSP_3, then offer
 * qySunhaoSP_1 if the store is full. That skill spends the store and sets the ruler back to
 * Mingjun.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/fighter/qyHeroEnergySunhao.h"

// SunhaoSP grows cruel with every blow, until he turns on his own side. That fills a store which lets his
// ultimate loose, and the ultimate makes him a wise ruler again.

namespace {

// None holds until the first call of become, and brings neither the bonus of Mingjun nor the
// healing of Baojun.
enum class ERuler { None, Mingjun, Baojun };

class qySunhaoSP_4;

class qySunhaoSPSkill : public qyBaseSkill {
protected:
    // The cast is unchecked: hero->counter must already point at the counter that qySunhaoSP_0
    // sets in its initMy.
    qyHeroEnergySunhao& energySunhao() const { return static_cast<qyHeroEnergySunhao&>(*hero->counter); }
    int cruelty() const { return energySunhao().getCount(); }
    // Mercy is whatever cruelty leaves of maxCount, so effects driven by one shrink as the other
    // grows.
    int mercy() const { return qyHeroEnergySunhao::maxCount - cruelty(); }
    bool isStoreFull() const { return hero->accumulator.value >= hero->accumulator.max; }
    void become(ERuler ruler);
};

/// He enters as a wise ruler, who hits harder and takes no debuffs. A tyrant is healed by the damage he
/// deals.
class qySunhaoSP_4 final : public qySunhaoSPSkill {
public:
    ERuler ruler = ERuler::None;

    // The overflow is worked out before addHp changes curHp. With 900 of 1000 HP, an amount of 250
    // fills the missing 100 and makes a shield of 150.
    void damage2Cure(double amount) {
        if (ruler != ERuler::Baojun || amount < 1) return;
        const double overflow = amount - (hero->maxHp - hero->curHp);
        hero->addHp(hero, amount);
        if (overflow > 1) createShield(*hero, BUFF_TYPE_SHIELD_PHYSICMAGIC, overflow);
    }

private:
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void action(Cast& cast) override {
        cast.rise()
            .at(17_f)
            .run([this] { become(ERuler::Mingjun); })
            .sound("audio/sound/rise_normal.mp3")
            .rest()
            .finish();
    }
};

// Defined down here because it needs the complete qySunhaoSP_4. The look and the bubble change
// even without that sibling, but the ruler and the shedding of debuffs depend on it. Whatever is
// not Mingjun gets the tyrant's look.
void qySunhaoSPSkill::become(ERuler ruler) {
    const bool isWise = ruler == ERuler::Mingjun;
    hero->look.loop = isWise ? "animation/effect/sunhao_skill3_02/sunhao_skill3_02"
                             : "animation/effect/sunhao_skill3_01/sunhao_skill3_01";
    bubble(*hero, isWise ? ECombatBubble::Mingjun : ECombatBubble::Baojun);
    if (auto* reign = sibling<qySunhaoSP_4>()) {
        reign->ruler = ruler;
        hero->set(EStatus::ShedsDebuffs, isWise);
    }
}

class qySunhaoSPBlow : public qySunhaoSPSkill {
protected:
    // Wise rule adds a whole 1 to the ratio, so 1.5 becomes 2.5.
    double getDamageRatio(const qyHero&) override { return damageRatio + (wisdom() ? 1 : 0); }
    double getDamageAbs(const qyHero&) override {
        return getDamageAbsBase() + (wisdom() ? wisdom()->getDamageAbsBase() : 0);
    }
    /// Nothing unless he rules wisely.
    const qyBaseSkill* wisdom() const {
        // Returns the skill rather than a flag, so that getDamageAbs can add its flat damage.
        const auto* reign = sibling<qySunhaoSP_4>();
        return reign && reign->ruler == ERuler::Mingjun ? reign : nullptr;
    }
    void feed() {
        if (auto* reign = sibling<qySunhaoSP_4>()) reign->damage2Cure(damageDealt);
    }
    // The hero gains only what the target really had: asked for 60 of 40 MP, he gets 40. That must
    // be read before the target's MP is lowered.
    void drain(qyHero& target, double mp) {
        const double gained = std::min(target.curMp, mp);
        target.addMpAndTell(-mp);
        if (gained > 0) hero->addMpAndTell(gained);
    }
};

/// Three blows with all that he has stored, through every shield.
class qySunhaoSP_1 final : public qySunhaoSPBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        // The section count matches the three strikes in action.
        damageRatio = damageSectionCount = 3;
    }
    void action(Cast& cast) override {
        hero->look.turned = false;
        cast.aim().opening().rise({.effect = false}).charge(15_f).riseEffect();
        cast.at(43_f).strike().at(56_f).strike().at(86_f).strike().rest().retreat().undark();
        // The order counts. The store is emptied only after the strikes, because getDamageAbs adds
        // it to them. Feeding comes before become, because damage2Cure heals only a Baojun. The MP
        // to drain is fixed when this step is added to the cast, not when it runs.
        cast.run([this, mp = 15 * mercy()] {
            hero->accumulator.value = 0;
            if (damageDealt > 0 && mp > 0) drain(*targetList.first(), mp);
            feed();
            become(ERuler::Mingjun);
        });
        cast.finish();
    }
    bool canClearImmuneShield(const qyHero&) override { return true; }
    void onHurt(const Hit& hit) override {
        buffs().clearHeroShield(hit.target);
        // The ruler changes only after the strikes, so this asks how he ruled when the cast began.
        if (wisdom()) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
    double getDamageRatio(const qyHero& target) override {
        // With cruelty 4 the ratio is 3 + 1.2 = 4.2, or 5.2 under Mingjun.
        return qySunhaoSPBlow::getDamageRatio(target) + 0.3 * cruelty();
    }
    double getDamageAbs(const qyHero& target) override {
        return qySunhaoSPBlow::getDamageAbs(target) + hero->accumulator.value;
    }
};

/// Mercy guards him, harm to his own side fills the store, and an ally that he kills he brings back.
class qySunhaoSP_3 final : public qySunhaoSPSkill {
public:
    // Runs on behalf of the host skill. The steps hold the ally by reference, so that hero object
    // must outlive the cast. An attack of 500 brings him back with 1000 HP plus the flat base.
    void killFriend(qyBaseSkill& host, qyHero& ally) {
        actFor(host, [&](Cast& cast) {
            cast.rise().run([this, &ally] { effect(ally, skillRecord->riseEffectId); });
            cast.at(32_f).run([this, &ally] {
                ally.resurrect(hero, 2 * hero->physicAttack + getDamageAbsBase());
                createWudiImmuneShield(ally, 1);
            });
            cast.rest().offer<qySunhaoSP_1>([this] { return isStoreFull(); }).finish();
        });
    }

private:
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        changesHit({EHitStep::RoundShield, 160}, EHitRole::Target, [this](double damage, Hit& hit) {
            // Mercy 4 takes a hit of 1000 down to 400. The floor of 1 keeps the result positive
            // should 0.15 * mercy reach 1 or more.
            return mercy() > 0 ? hit.softened(std::max(damage * (1 - 0.15 * mercy()), 1.0)) : damage;
        });
        // Only listens, and returns the damage unchanged. A hit of 200 on his own side stores 600.
        changesHit(EHitStep::Landed, EHitRole::Attacker, [this](double damage, Hit& hit) {
            if (hit.target.isSameSide(*hero)) hero->accumulator.add(3 * damage);
            return damage;
        });
    }
    void action(Cast&) override {
        popupSkillBubble();
        // The store gets its size here, from his attack at that moment.
        hero->accumulator = {.max = 3 * hero->physicAttack};
    }
};

/// The crueller he is, the likelier it falls on an ally, which calms him and makes him a tyrant.
class qySunhaoSP_0 final : public qySunhaoSPBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        damageRatio = 1.5;
        // Hands out the address of a member, so this skill must live as long as the counter is in
        // use.
        hero->counter = &energySunhao_;
    }
    void action(Cast& cast) override {
        // Mercy 2 gives a rate of 400, mercy 5 a rate of 1000. The list of allies includes him,
        // hence the test for at most one, and a redo stays on the enemy.
        const bool atEnemy = isSucceedRate(200 * mercy()) || allies().size() <= 1 || isQteRedoing();
        // Aimed anew on each cast, since the last one may have left the aim on his own side.
        atEnemy ? aimAt(ESideType::Enemy, ETargetType::Random_1)
                : aimAt(ESideType::Self, ETargetType::Random_1_EXCLUDESELF);
        hero->look.turned = false;
        cast.aim().run([this, atEnemy] { hero->look.turned = !atEnemy; });
        cast.rise({.effect = false}).charge(16_f).riseEffect().at(43_f);
        cast.strike([this] { return whoeverStands(); }).rest().retreat();
        cast.run([this] { turnBack(); }).offer<qySunhaoSP_1>([this] { return isStoreFull(); }).finish();
    }
    /// The friend whom he chose may have fallen meanwhile.
    HeroList whoeverStands() {
        if (!targetList.first()->isDie() || isQteRedoing()) return targetList;
        // The list is replaced only by one that isn't empty, so first() still has somebody to
        // return in turnBack.
        if (const HeroList others = chooseTargets(); !others.empty()) targetList = others;
        return targetList;
    }
    void turnBack() {
        hero->look.turned = false;
        // Feeding comes before the change of ruler, so the blow that makes him a tyrant heals him
        // only if he was one already.
        feed();
        qyHero& target = *targetList.first();
        if (!target.isSameSide(*hero)) return;
        become(ERuler::Baojun);
        auto* remorse = sibling<qySunhaoSP_3>();
        if (remorse && hasKilled && target.isDie()) remorse->killFriend(*this, target);
    }
    void onHurt(const Hit& hit) override {
        if (!hit.target.isSameSide(*hero)) {
            energySunhao().addBaoliCount();
            return energySunhao().addBaoliCount();
        }
        // The dice are thrown once, for 3 to 5 steps down; a hit on an enemy goes two steps up.
        for (int calmed = battle().dice.random(3, 5); calmed > 0; --calmed) energySunhao().decBaoliCount();
        createBuff(hit.target, BUFF_TYPE_MISC_QINGXING);
    }
    void onBeaten() override { energySunhao().addBaoliCount(); }

    qyHeroEnergySunhao energySunhao_;
};

/// Three blows that seal and fill the store. His cruelty takes MP from the enemy, his mercy gives it to his
/// side.
class qySunhaoSP_2 final : public qySunhaoSPBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        damageRatio = 2;
        damageSectionCount = 3;
    }
    void action(Cast& cast) override {
        hero->look.turned = false;
        cast.aim().charge().rise().at(39_f).strike().at(49_f).strike().at(59_f).strike();
        cast.each([this](qyHero& target) {
            // Cruelty is read when the step runs: at 4 it asks each target for 60 MP.
            if (damageDealt > 0) drain(target, 15 * cruelty());
        });
        cast.run([this] { reward(); }).rest().retreat().run([this] { feed(); });
        cast.offer<qySunhaoSP_1>([this] { return isStoreFull(); }).finish();
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_FENGYIN);
        // Stores the plain damage, where harm to his own side counts threefold.
        hero->accumulator.add(hit.damage);
    }
    void reward() {
        for (qyHero* ally : allies()) {
            // Mercy 3 gives 30 MP to each ally.
            ally->addMp(10 * mercy());
            bubble(*ally, ECombatBubble::MpUp);
            effect(*ally, skillRecord->riseAttackEffectId);
        }
    }
};

const bool added = qySkillSystem::add<qySunhaoSP_0, qySunhaoSP_1, qySunhaoSP_2, qySunhaoSP_3, qySunhaoSP_4>(
    3104, "SunhaoSP");

}  // namespace
