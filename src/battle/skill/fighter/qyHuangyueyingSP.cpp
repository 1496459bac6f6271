#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/qyBoostedSkill.h"

// HuangyueyingSP sends a missile from enemy to enemy, and strengthens the wise of her side.

namespace {

/// Melts a shield, or cripples him who has none.
class qyHuangyueyingSP_0 final : public qyBaseMissileAttack {
    void initMy() override { hitFrame = 10_f; }
    void onHurt(const Hit& hit) override {
        buffs().heroHasShield(hit.target) ? createBuff(hit.target, BUFF_TYPE_MISC_RONGJIE)
                                          : createControlBuff(hit.target, BUFF_TYPE_CONTROL_CANFEI);
    }
};

/// The wise of her side deal far more magic damage and steal MP.
class qyHuangyueyingSP_2 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().rise().at(19_f).sound("audio/sound/skill_buff1.mp3").each([this](qyHero& ally) {
            if (!ally.isIntelligenceHero()) return;
            effect(ally, skillRecord->targetEffectId);
            createBuff(ally, BUFF_TYPE_PROPERTY_DAMAMGE_MAGIC, 1.3, getDamageAbsBase(), 2);
            createBuff(ally, BUFF_TYPE_MISC_KANPO);
        });
        cast.rest().finish();
    }
};

/// Her ultimate is harder, melts and cripples, and may bring her second skill after it.
class qyHuangyueyingSP_3 final : public qyBaseSkill {
    void initMy() override { damageRatio = 0.3; }
};

/// A missile that may bounce on to every enemy once. Three hits stun them all.
class qyHuangyueyingSP_1 final : public qyBoostedSkill<qyHuangyueyingSP_3> {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        hits_ = 0;
        spared_ = enemies();
        cast.aim().opening().rise().at(28_f).volley().rest().undark().finishMissile(ECastEnd::LastMissile);
    }
    void onHurt(const Hit& hit) override {
        if (!sibling<qyHuangyueyingSP_3>()) return;
        createBuff(hit.target, BUFF_TYPE_MISC_RONGJIE);
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CANFEI);
    }
    void onStruck(const Hit& hit) override {
        ++hits_;
        spared_ = spared_.where([&](const qyHero& enemy) { return &enemy != &hit.target && !enemy.isDie(); });
        if (isSucceedRate(700) && !spared_.empty()) {
            qyTargetHandler::randomTargetList(battle(), spared_);
            return launch(*spared_.first(), hit.target);
        }
        if (hits_ < 3) return;
        for (qyHero* enemy : enemies()) createControlBuff(*enemy, BUFF_TYPE_CONTROL_HUNMI);
        followUp();
    }
    void followUp() {
        auto* second = sibling<qyHuangyueyingSP_2>();
        if (!second || !sibling<qyHuangyueyingSP_3>() || !isActioning()) return;
        battle().lighten(*hero);
        second->actFor(*this);
    }

    int hits_ = 0;
    HeroList spared_;
};

/// No hit takes more than three tenths of her life, and each cast on her rouses the wise of her side.
class qyHuangyueyingSP_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        changesHit({EHitStep::RoundShield, 170}, EHitRole::Target,
                   [this](double damage, const Hit&) { return std::min(damage, hero->maxHp * 0.3); });
    }
    void action(Cast& cast) override {
        cast.aim().rise({.effect = false}).each([this](const qyHero& ally) {
            if (ally.isIntelligenceHero()) effect(ally, skillRecord->riseEffectId);
        });
        cast.at(6_f).each([this](qyHero& ally) {
            if (!ally.isIntelligenceHero()) return;
            createBuff(ally, BUFF_TYPE_PROPERTY_DAMAMGE_MAGIC, 0.2, getDamageAbsBase(), 2);
            ally.addMpAndTell(20);
        });
        cast.sound("audio/sound/skill_buff1.mp3").rest().finish();
    }
};

const bool added = qySkillSystem::add<qyHuangyueyingSP_0, qyHuangyueyingSP_1, qyHuangyueyingSP_2,
                                      qyHuangyueyingSP_3, qyHuangyueyingSP_4>(2106, "HuangyueyingSP");

}  // namespace
