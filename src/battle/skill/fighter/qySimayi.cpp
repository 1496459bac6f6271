#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// Simayi curses his enemies, and gains by every one of them that is cursed.

namespace {

double countCursed(const HeroList& heros) {
    return static_cast<double>(
        heros.where([](const qyHero& each) { return each.is(EStatus::Zuzhou); }).size());
}

/// Before his other skills the curses feed his magic; the cursed are easily hit critically.
class qySimayi_3 final : public qyBaseSkill {
    void initMy() override {
        sequenceName = ANIMATION_SEQUENCE_SHOW;
        changesHit(EHitStep::ViolentRate, EHitRole::Attacker, [](double chance, Hit& hit) {
            return hit.target.is(EStatus::Zuzhou) ? chance + 350 : chance;
        });
    }
    void actionEx(Cast& cast) override {
        const double cursed = countCursed(enemies());
        if (cursed == 0) return;
        cast.rise().at(18_f).run([this, cursed] {
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_MAGIC, 0.1 * cursed, getDamageAbsBase() * cursed, 1);
        });
        cast.sound("audio/sound/skill_buff1.mp3").rest();
    }
};

/// Hits everybody, and curses one more enemy for each unit of Wei on his side.
class qySimayi_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.35;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qySimayi_3>().move(getFormationCenterFrontPos(hero->forceType), FIGHT_CHARGE_TIME);
        cast.rise({.effect = false}).at(9_f).effect(skillRecord->targetEffectId).at(15_f).strike();
        cast.run([this] {
            for (const qyHero* ally : allies()) {
                if (ally->isCountryWei()) curseNext();
            }
        });
        cast.rest().retreat().finish();
    }
    void curseNext() {
        const auto isOpen = [](const qyHero& each) {
            return !each.is(EStatus::Zuzhou) && !each.is(EStatus::ImmuneDebuff);
        };
        if (qyHero* next = enemies().where(isOpen).first()) createBuff(*next, BUFF_TYPE_MISC_ZUZHOU);
    }
};

/// Curses everybody, and hits those harder who were cursed before.
class qySimayi_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qySimayi_3>().rise().at(19_f).effect(skillRecord->targetEffectId);
        cast.at(31_f).strike().rest().retreat().undark().finish();
    }
    void onHurt(const Hit& hit) override { createBuff(hit.target, BUFF_TYPE_MISC_ZUZHOU); }
    double getDamageRatio(const qyHero& target) override { return 1 + more(target); }
    double getDamageAbs(const qyHero& target) override { return getDamageAbsBase() + more(target); }
    static double more(const qyHero& target) { return target.is(EStatus::Zuzhou) ? 0.3 : 0; }
};

/// Gives MP when it meets a curse, and comes once more after a kill.
class qySimayi_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        blast(cast.aim().weave<qySimayi_3>()).settle(ECastEnd::NoMissile);
        cast.offer([this](Cast& again) {
            if (hasKilled) blast(again.aim()).finish();
        });
        cast.wait(FIGHT_NORMAL_WAIT_TIME).run([this] { endCast(); });
    }
    Cast& blast(Cast& cast) {
        if (const qyHero* target = targetList.first())
            cast.move(ahead(enemySide(), target->position, 425), FIGHT_CHARGE_TIME);
        return cast.rise().at(28_f).strike().rest().retreat();
    }
    void onHurt(const Hit& hit) override {
        if (hit.target.is(EStatus::Zuzhou)) hero->addMpAndTell(50);
    }
};

/// Every cursed enemy softens the blows on him, and gives him MP for them.
class qySimayi_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        sequenceName = ANIMATION_SEQUENCE_BLOCK;
        damageRatio = 0.15;
        changesHit({EHitStep::RoundShield, 90}, EHitRole::Target, [this](double damage, Hit& hit) {
            return std::max(lessened(damage, hit, countCursed(enemies())), 1.0);
        });
    }
    void action(Cast& cast) override {
        const double cursed = countCursed(enemies());
        if (cursed == 0) return;
        cast.rise().at(8_f).run([this, cursed] { hero->addMpAndTell(5 * cursed); });
        cast.sound("audio/sound/rise_normal.mp3").rest().retreat().finish();
    }
};

const bool added =
    qySkillSystem::add<qySimayi_0, qySimayi_1, qySimayi_2, qySimayi_3, qySimayi_4>(1004, "Simayi");

}  // namespace
