#include "battle/buff/Buffs.h"

namespace {

/// Who stands in grace is healed when it ends.
class qyShieldPM final : public qyBaseBuff {
    void free() override {
        constexpr int kGrace = 21170031;
        if (!battle().buffs.heroHasBuff(*hero, BUFF_TYPE_MISC_ENZE) || battle().isFinished()) return;
        hero->cure(hero, 2 * (hero->isMagic() ? hero->magicAttack : hero->physicAttack));
        battle().view.effect(*hero, kGrace, {});
    }
};

/// Who stands in glory hits harder when it ends.
class qyShieldPMSunquan final : public qyBaseBuff {
    void free() override {
        if (battle().buffs.heroHasBuff(*hero, BUFF_TYPE_MISC_RONGGUANG) && !battle().isFinished())
            battle().buffs.createBuff(hero, *hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.2, 0, 2);
    }
};

/// Drains who struck its carrier.
class qyShieldPMDaqiao : public qyBaseBuff {
protected:
    void carrierStruck() override {
        if (!hero->isDie() && hero->lastAttacker) hero->lastAttacker->addMpAndTell(-10);
    }
};

/// The same, while the shield still holds, and it washes off a debuff.
class qyShieldCangHaiDun final : public qyShieldPMDaqiao {
    void carrierStruck() override {
        if (hero->isDie() || !hero->lastAttacker || hero->shields.get(EShield::CangHaiDun) <= 0) return;
        qyShieldPMDaqiao::carrierStruck();
        battle().buffs.removeHeroOneDebuff(*hero);
    }
};

/// Covers everybody of the side who lives when it is raised.
class qyShieldReduceXusheng final : public qyBaseBuff {
    static constexpr int kWall = 30170011;

    void initMy() override {
        for (qyHero* ally : battle().getLivedHeros(hero->forceType))
            ally->xushengRoundReduce = {true, param1, param2};
        battle().view.groundEffect(*hero, hero->forceType, getFormationRowCenterPos(hero->forceType, 5),
                                   kWall);
    }
    void free() override {
        for (qyHero* ally : battle().getHeros(hero->forceType)) ally->xushengRoundReduce = {};
        battle().view.effectRemoved(*hero, kWall);
    }
};

/// Guards its carrier through the hits of one cast and goes on to another unit of Shu, weaker the fewer are
/// left.
class qyShieldLiuchan final : public qyBaseBuff {
    void initMy() override { hero->liuchanShieldLevel = static_cast<int>(param1); }
    void free() override { hero->liuchanShieldLevel = 0; }

    void carrierStruck() override {
        const int level = hero->liuchanShieldLevel;
        const int shu = battle().getLiveCountryCount(hero->forceType, ECountryType::Shu);
        battle().buffs.removeHeroBuffById(*hero, buffId());
        if (shu <= 1 || (shu == 2 && level <= 1)) return;
        for (qyHero* next : battle().getLiveHerosRandomSort(hero->forceType)) {
            if (next == hero || !next->isCountryShu() || next->liuchanShieldLevel >= level) continue;
            battle().buffs.createBuff(hero, *next, BUFF_TYPE_MISC_LIUCHAN,
                                      shu > 2 ? level : std::max(level - 1, 1), 0, 1000);
            break;
        }
    }
};

// ------------------------------------------------------------------------------ what shields do to hits

double calcLiuchanShieldReduce(qyBaseBuff&, double damage, Hit& hit) {
    return hit.target.liuchanShieldLevel >= 1 ? hit.softened(std::max(damage * 0.5, 1.0)) : damage;
}

double calcLiuchanShieldFantan(qyBaseBuff&, double damage, Hit& hit) {
    if (hit.target.liuchanShieldLevel < 3) return damage;
    hit.attacker.addHp(&hit.target, -damage * 0.5);
    hit.target.battle.view.bubble(hit.target, ECombatBubble::FanTan);
    return damage;
}

double calcSunquanShieldReduce(qyBaseBuff&, double damage, Hit& hit) {
    return hit.attacker.isChaofeng() ? hit.softened(std::max(damage * 0.5, 1.0)) : damage;
}

double calcPanshidunReduce(qyBaseBuff&, double damage, Hit& hit) {
    return hit.attacker.heroRecord.heroType == EHeroType::Force ? hit.softened(damage * 0.5) : damage;
}

double calcHuoyanDunReduce(qyBaseBuff&, double damage, Hit& hit) {
    if (hit.target.shields.get(EShield::Huoyandun) <= 0) return damage;
    hit.target.battle.buffs.createBuff(&hit.target, hit.attacker, BUFF_TYPE_CONTROL_DIANRAN);
    return hit.softened(damage * 0.8);
}

double calcXuedunAddhp(qyBaseBuff&, double damage, Hit& hit) {
    if (hit.target.shields.get(EShield::Xuedun) > 0 && hit.attacker.isMagic())
        hit.target.addHp(&hit.target, damage * 0.5);
    return damage;
}

BuffKind pool(int type, EShield which) { return BuffKind(type).absorbs(which); }
constexpr EHitRole kStruck = EHitRole::Target;

const BuffKinds kinds{
    pool(BUFF_TYPE_SHIELD_PHYSICMAGIC, EShield::PhysicMagic).by<qyShieldPM>(),
    pool(BUFF_TYPE_SHIELD_PHYSIC, EShield::Physic),
    pool(BUFF_TYPE_SHIELD_MAGIC, EShield::Magic),
    pool(BUFF_TYPE_SHIELD_PHYSICMAGIC_DAQIAO, EShield::Daqiao).by<qyShieldPMDaqiao>(),
    pool(BUFF_TYPE_SHIELD_PHYSICMAGIC_QIDUN, EShield::Qidun),
    pool(BUFF_TYPE_SHIELD_PHYSICMAGIC_SUNQUAN, EShield::Sunquan)
        .changesHit(EHitStep::SunquanShield, kStruck, calcSunquanShieldReduce)
        .by<qyShieldPMSunquan>(),
    pool(BUFF_TYPE_SHIELD_PHYSICMAGIC_XUHUANG, EShield::Xuhuang),
    pool(BUFF_TYPE_SHIELD_PHYSICMAGIC_DONGBAI, EShield::Dongbai).rises(false),
    pool(BUFF_TYPE_SHIELD_BINGJIA, EShield::Bingjia),
    pool(BUFF_TYPE_SHIELD_XUEDUN, EShield::Xuedun).changesHit(EHitStep::XuedunCure, kStruck, calcXuedunAddhp),
    pool(BUFF_TYPE_SHIELD_HUOYANDUN, EShield::Huoyandun)
        .changesHit(EHitStep::HuoyanDun, kStruck, calcHuoyanDunReduce),
    pool(BUFF_TYPE_SHIELD_CANGHAIDUN, EShield::CangHaiDun).by<qyShieldCangHaiDun>(),
    pool(BUFF_TYPE_SHIELD_ZHAOYUNSP, EShield::ZhaoyunSP)
        .lasts(2)
        .lastsEmpty()
        .rises(false)
        .sets(EStatus::ZhaoyunSPShield),

    BuffKind(BUFF_TYPE_SHIELD_ROUNDREDUCE).reducesHits(&qyHero::roundReduce),
    BuffKind(BUFF_TYPE_SHIELD_ROUNDREDUCE_DINGFENG).reducesHits(&qyHero::dingfengRoundReduce),
    BuffKind(BUFF_TYPE_SHIELD_ROUNDREDUCE_XUSHENG).shield().endsWithHero().by<qyShieldReduceXusheng>(),
    BuffKind(BUFF_TYPE_SHIELD_ZHAOYUN).shield().endsWithHero().takesLess(),
    BuffKind(BUFF_TYPE_SHIELD_PANSHIDUN)
        .lasts(2)
        .shield()
        .endsWithHero()
        .sets(EStatus::Panshidun)
        .changesHit(EHitStep::Panshidun, kStruck, calcPanshidunReduce),
    BuffKind(BUFF_TYPE_MISC_LIUCHAN)
        .lasts(1000)
        .shield()
        .changesHit(EHitStep::LiuchanShield, kStruck, calcLiuchanShieldReduce)
        .changesHit(EHitStep::Reflect, kStruck, calcLiuchanShieldFantan)
        .by<qyShieldLiuchan>(),
};

}  // namespace
