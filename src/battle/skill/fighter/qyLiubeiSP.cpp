#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// LiubeiSP shares his life with his allies. Every fifth grace (Enze) that he gives lets him do so once more.

namespace {

/// Once, below 30% of his hit points, he draws all enemies on himself, heals and turns their blows into
/// heals.
class qyLiubeiSP_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        sequenceName = "skill3_1";
    }
    void actionEx(Cast& cast) override {
        if (hero->getHpPercent() >= 30 || !isFirstTime()) return;
        targetList = selectTarget(sideType, targetType);
        cast.rise().at(20_f).each([this](qyHero& enemy) {
            createControlBuff(enemy, BUFF_TYPE_CONTROL_CHAOFENG);
            view().jolted(enemy, skillRecord->hitEffectId);
        });
        cast.run([this] {
            hero->cure(hero, hero->maxHp * 0.3 + getDamageAbsBase());
            createBuff(*hero, BUFF_TYPE_MISC_SHENEN);
        });
        cast.sound("audio/sound/skill_buff1.mp3").rest();
    }
};

/// Lets his graces count, and adds to the shields that they earn.
class qyLiubeiSP_4 final : public qyBaseSkill {};

class qyLiubeiSP_2;

/// A skill that his second one follows on a full count.
class LiubeiSPSkill : public qyBaseSkill {
protected:
    void grace(qyHero& ally) {
        createBuff(ally, BUFF_TYPE_MISC_ENZE);
        if (sibling<qyLiubeiSP_4>()) hero->energy.addCount();
    }
    void comeBack(Cast& cast) {
        cast.retreat().offer<qyLiubeiSP_2>([this] { return hero->energy.spendIfFull(); }).finish();
    }
};

/// Taunts an enemy, and takes MP from one who isn't of Shu.
class qyLiubeiSP_0 final : public LiubeiSPSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        hero->energy.show(5);
    }
    void action(Cast& cast) override {
        comeBack(cast.aim().weave<qyLiubeiSP_3>().rise().charge(20_f).at(34_f).strike().rest());
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        if (!hit.target.isCountryShu()) stealMp(hit.target, 20);
    }
};

/// Heals the weakest ally and himself; what is too much becomes a shield.
class qyLiubeiSP_1 final : public LiubeiSPSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent); }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyLiubeiSP_3>().rise().at(25_f).targetEffect();
        cast.each([this](qyHero& ally) { bless(ally); }).run([this] { bless(*hero); });
        comeBack(cast.undark().rest(21_f));
    }

    void bless(qyHero& ally) {
        const double heal = hero->maxHp * 0.15 + getDamageAbsBase();
        const double overflow = heal - (ally.maxHp - ally.curHp);
        if (overflow > 0) createShield(ally, BUFF_TYPE_SHIELD_PHYSICMAGIC, overflow);
        ally.cure(hero, heal);
        grace(ally);
    }
};

/// Evens out his hit points with the weakest ally or, when he is weak, with the strongest, and shields both.
class qyLiubeiSP_2 final : public LiubeiSPSkill {
    void action(Cast& cast) override {
        cast.weave<qyLiubeiSP_3>().rise().at(20_f).run([this] {
            const HeroList others = allies().where([this](const qyHero& ally) { return &ally != hero; });
            if (qyHero* partner = hero->getHpPercent() > 50 ? give(others) : ask(others)) evenOut(*partner);
            shield(*hero);
        });
        comeBack(cast.sound("audio/sound/cure.mp3").rest());
    }

    qyHero* give(const HeroList& others) {
        qyHero* weakest = others.least(&qyHero::getHpPercent);
        for (qyHero* each : HeroList{hero, weakest}) grace(*each);
        return weakest;
    }
    qyHero* ask(const HeroList& others) {
        qyHero* strongest = others.most(&qyHero::curHp);
        for (qyHero* each : HeroList{strongest, hero}) each->addMpAndTell(10);
        return strongest;
    }
    void evenOut(qyHero& partner) {
        const double even = std::ceil((partner.curHp + hero->curHp) / 2);
        for (qyHero* each : {&partner, hero}) each->addHp(hero, even - each->curHp);
        effect(partner, skillRecord->targetEffectId);
        shield(partner);
    }
    void shield(qyHero& ally) {
        const auto* graces = sibling<qyLiubeiSP_4>();
        createShield(ally, BUFF_TYPE_SHIELD_PHYSICMAGIC,
                     hero->maxHp * 0.1 + getDamageAbsBase() + (graces ? graces->getDamageAbsBase() : 0));
    }
};

const bool added = qySkillSystem::add<qyLiubeiSP_0, qyLiubeiSP_1, qyLiubeiSP_2, qyLiubeiSP_3, qyLiubeiSP_4>(
    2117, "LiubeiSP");

}  // namespace
