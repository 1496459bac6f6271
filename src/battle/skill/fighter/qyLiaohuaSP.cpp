#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// LiaohuaSP cripples his enemies and hunts the crippled; kills and wounds make him a wild ghost (Yegui).

namespace {

/// A little more damage before each of his skills. Badly wounded, he turns ghost instead, once.
class qyLiaohuaSP_3 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void actionEx(Cast& cast) override {
        if (isLow() && triggered) return;
        cast.rise().at(12_f).run([this] {
            if (isLow()) {
                triggered = true;
                createBuff(*hero, BUFF_TYPE_MISC_YEGUI, hero->maxHp * 0.1 + getDamageAbsBase(), 0, 3);
            } else {
                createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.1, 0, 1);
            }
        });
        cast.sound("audio/sound/skill_buff1.mp3").rest();
    }
    bool isLow() const { return hero->getHpPercent() < 35; }
};

/// More and harder critical hits on the crippled.
class qyLiaohuaSP_4 final : public qyBaseSkill {
    void initMy() override {
        changesHit(EHitStep::ViolentRate, EHitRole::Attacker, [](double chance, Hit& hit) {
            return hit.target.is(EStatus::Canfei) ? chance + 300 : chance;
        });
        changesHit(EHitStep::Violent, EHitRole::Attacker, [this](double damage, const Hit& hit) {
            return hit.critical && hit.target.is(EStatus::Canfei) ? damage + getDamageAbsBase() : damage;
        });
    }
};

/// Cripples the weakest enemy, and goes on for as long as he kills.
class qyLiaohuaSP_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent); }
    void action(Cast& cast) override {
        cast.aim().weave<qyLiaohuaSP_3>().rise({.effect = false}).charge(20_f).riseEffect().at(37_f).strike();
        cast.rest().retreat().offer<qyLiaohuaSP_0>([this] { return hasKilled; }).finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CANFEI); }
};

/// Cripples three enemies from afar. Each kill makes him a ghost.
class qyLiaohuaSP_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_3); }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyLiaohuaSP_3>().rise().at(37_f).volley();
        cast.rest().retreat().undark().finishMissile();
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CANFEI);
        if (hit.killed) createBuff(*hero, BUFF_TYPE_MISC_YEGUI, hit.damage * 2, 0, 3);
    }
};

/// Strikes one enemy. A ghost then hurls his blade at another, whose shields break.
class qyLiaohuaSP_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_2);
        damageRatio = 2;
        missilePathType = EPathType::Bezier;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyLiaohuaSP_3>().charge().rise({.name = false});
        cast.at(39_f).strike([this] {
            const HeroList standing = targetList.where(std::not_fn(&qyHero::isDie));
            return HeroList{standing.empty() ? targetList.first() : standing.first()};
        });
        cast.at(71_f).volley([this] {
            hitSecond_ = targetList.size() > 1 && hero->has(BUFF_TYPE_MISC_YEGUI);
            if (hitSecond_) launch(*targetList[1], *hero);
        });
        cast.rest().retreat().offer([this](Cast& end) {
            if (!hitSecond_) end.finish();
        });
        cast.finishMissile();
    }
    bool canClearImmuneShield(const qyHero&) override { return true; }
    void onHurt(const Hit& hit) override {
        if (&hit.target != targetList.first()) buffs().clearHeroShield(hit.target);
    }

    bool hitSecond_ = false;
};

const bool added =
    qySkillSystem::add<qyLiaohuaSP_0, qyLiaohuaSP_1, qyLiaohuaSP_2, qyLiaohuaSP_3, qyLiaohuaSP_4>(
        2113, "LiaohuaSP");

}  // namespace
