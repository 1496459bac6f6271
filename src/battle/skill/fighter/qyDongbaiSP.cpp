/*
 * Runs a fighter on an energy count that one passive raises and the other skills read indirectly,
 * through the rampage buff which a full count brings. Each active skill first weaves in the guard
 * of qyDongbaiSP_4, then strikes, then may offer qyDongbaiSP_3 its turn to add energy. When the
 * count is full, that passive starts the ultimate by itself. The rampage changes each active
 * skill: a sure stun, a fifth blow, or a shield made of the damage dealt.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Manoeuvres.h"

// Dongbai gathers energy with blows given and taken. At five she goes on a rampage and casts her ultimate
// for nothing.

namespace {

/// A point of energy after her casts and whenever she is hit.
class qyDongbaiSP_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        sequenceName = ANIMATION_SEQUENCE_WIN;
    }
    void action(Cast& cast) override {
        cast.rise().at(15_f).sound("audio/sound/rise_normal.mp3").run([this] {
            hero->energy.addCount();
            if (hero->energy.isFull()) createBuff(*hero, BUFF_TYPE_MISC_BAOZOU, 0.3, getDamageAbsBase(), 2);
        });
        // Waits until she has retreated, so that the ultimate doesn't cut into this cast. The
        // energy is spent only if actFor accepts; when it refuses, the count stays full and a
        // later trigger can try again.
        cast.rest().retreat().run([this] {
            if (hero->energy.isFull() && hero->bigSkill->actFor(*srcSkill)) hero->energy.clearCount();
        });
        cast.finish();
    }
};

/// Among three of Qun she guards before her casts and gains MP when hit; without them she strikes twice.
class qyDongbaiSP_4 final : public qyBaseSkill {
public:
    // Counted afresh at each call, so the deaths of allies can switch her from guarding to
    // striking twice in mid-battle.
    bool isAmongHerOwn() const {
        return battle().getLiveCountryCount(hero->forceType, ECountryType::Qun) >= 3;
    }

private:
    void initMy() override { passiveTriggerType = EPassiveTriggerType::Beattacked; }
    void action(Cast&) override {
        if (isAmongHerOwn()) hero->addMpAndTell(20);
    }
    void actionEx(Cast& cast) override {
        if (!isAmongHerOwn()) return;
        cast.rise().at(45_f).run([this] {
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC, 0.3, getDamageAbsBase(), 1);
        });
        cast.sound("audio/sound/rise_normal.mp3").rest();
    }
};

/// May stun, on a rampage surely.
class qyDongbaiSP_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 1.2;
        hero->energy.show(5);
    }
    void action(Cast& cast) override {
        blow(cast.aim().weave<qyDongbaiSP_4>());
        // Without the sibling there is one blow. A QTE redo doesn't get the second one either.
        if (auto* kin = sibling<qyDongbaiSP_4>(); kin && !kin->isAmongHerOwn() && !isQteRedoing()) blow(cast);
        cast.offerInCombosToo<qyDongbaiSP_3>().finish();
    }
    void blow(Cast& cast) {
        // Picks targets anew for each blow, so the second isn't bound to those of the first. If
        // the selection finds nobody, the list in hand is kept.
        cast.aimAnew([this] {
            const HeroList facing = selectTarget(sideType, targetType);
            return facing.empty() ? targetList : facing;
        });
        cast.charge({}).rise().at(48_f).sound("audio/sound/vo_female.mp3").strike().rest().retreat();
    }
    void onHurt(const Hit& hit) override {
        // On a rampage the first test settles it and no chance is rolled.
        if (hero->has(BUFF_TYPE_MISC_BAOZOU) || isSucceedRate(500))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// Four blows on all enemies. On a rampage a fifth on the weakest, the harder the more lie dead.
class qyDongbaiSP_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        // Set at each cast and not in initMy, because lastBlow leaves it at 1.
        damageSectionCount = 4;
        cast.aim().opening().weave<qyDongbaiSP_4>().rise().at(47_f).sound(
            "audio/sound/voice_female_attack01.mp3");
        cast.bombEffect(41010010).bombEffect(41010011).undark();
        // The moments count from frame 47, so the blows fall at 62, 73, 86 and 90.
        for (const BattleTime moment : {15_f, 26_f, 39_f, 43_f}) cast.at(47_f + moment).strike();
        hero->has(BUFF_TYPE_MISC_BAOZOU) ? lastBlow(cast) : cast.rest();
        cast.retreat().offer<qyDongbaiSP_3>([this] { return srcSkill == this; }).finish();
    }
    Cast& lastBlow(Cast& cast) {
        // An empty list when the four blows dealt no damage, so the fifth then has no target.
        cast.at(137_f)
            .aimAnew([this] { return damageDealt > 0 ? HeroList{weakestTarget()} : HeroList{}; })
            .sound("audio/sound/vo_female.mp3");
        cast.each(
            [this](qyHero& target) { bombEffect(target.forceType, target.getFixPosition(), 41010012); });
        // The section count doubles as the mark of the fifth blow: getDamageRatio and getDamageAbs
        // read it. It must therefore drop to 1 after the four blows and before this strike.
        return cast.at(142_f).run([this] { damageSectionCount = 1; }).strike().rest(3_s + 5_f);
    }
    qyHero* weakestTarget() const {
        const HeroList living = targetList.where([](const qyHero& target) { return !target.isDie(); });
        return (living.empty() ? targetList : living).least(&qyHero::getHpPercent);
    }
    // The four blows use a plain ratio of 1. The fifth counts the dead among all heroes, not just
    // the enemies: three dead give 0.8 + 0.3 * 3 = 1.7. It carries no absolute part.
    double getDamageRatio(const qyHero&) override {
        const HeroList dead = battle().getAllHeros().where(std::mem_fn(&qyHero::isDie));
        return damageSectionCount > 1 ? 1 : 0.8 + 0.3 * static_cast<double>(dead.size());
    }
    double getDamageAbs(const qyHero&) override { return damageSectionCount > 1 ? getDamageAbsBase() : 0; }
};

/// Sweeps the enemies from front to back. On a rampage the damage becomes her shield.
class qyDongbaiSP_2 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().weave<qyDongbaiSP_4>().move(getFormationRowFrontPos(hero->forceType, 2),
                                               FIGHT_CHARGE_TIME);
        cast.rise({.sequence = ANIMATION_SEQUENCE_PHYATTACK})
            .at(45_f)
            .sound("audio/sound/vo_female.mp3")
            .effect(41010000, {.speed = 0.95, .raised = 70});
        sweepColumns(cast.at(48_f), *this, 3_f);
        cast.rest().retreat().offer([this](Cast& next) { raiseShield(next); }).finish();
    }
    void raiseShield(Cast& cast) {
        // Offered only after the sweep, when damageDealt holds the sum of all its hits. That sum
        // becomes the shield: 12,000 dealt gives 12,000.
        if (!hero->has(BUFF_TYPE_MISC_BAOZOU) || damageDealt <= 0) return;
        cast.rise({.name = false}).at(29_f).sound("audio/sound/rise_normal.mp3").run([this] {
            createShield(*hero, BUFF_TYPE_SHIELD_PHYSICMAGIC_DONGBAI, damageDealt);
        });
        cast.rest().retreat().offer<qyDongbaiSP_3>().finish();
    }
};

const bool added =
    qySkillSystem::add<qyDongbaiSP_0, qyDongbaiSP_1, qyDongbaiSP_2, qyDongbaiSP_3, qyDongbaiSP_4>(
        4101, "DongbaiSP");

}  // namespace
