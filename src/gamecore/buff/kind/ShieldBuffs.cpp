#include "gamecore/buff/Buffs.h"

namespace {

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
    void initMy() override {
        for (qyHero* ally : battle().getLivedHeros(hero->forceType))
            ally->xushengRoundReduce = {true, param1, param2};
        battle().view.groundEffect(*hero, hero->forceType, getFormationRowCenterPos(hero->forceType, 5),
                                   30170011);
    }
    void free() override {
        for (qyHero* ally : battle().getHeros(hero->forceType)) ally->xushengRoundReduce = {};
    }
};

/// Guards its carrier through the hits of one cast and goes on to another unit of Shu, weaker the fewer are
/// left.
class qyShieldLiuchan final : public qyBaseBuff {
    void initMy() override { hero->liuchanShieldLevel = static_cast<int>(param1); }
    void free() override { hero->liuchanShieldLevel = 0; }

    void carrierStruck() override {
        const int level = hero->liuchanShieldLevel;
        const HeroList living = battle().getLivedHeros(hero->forceType);
        const auto shu =
            std::count_if(living.begin(), living.end(), [](auto* each) { return each->isCountryShu(); });
        buffIsEnd = true;
        if (shu <= 1 || (shu == 2 && level <= 1)) return;
        for (qyHero* next : battle().getLiveHerosRandomSort(hero->forceType)) {
            if (next == hero || !next->isCountryShu() || next->liuchanShieldLevel >= level) continue;
            battle().buffs.createBuff(hero, *next, BUFF_TYPE_MISC_LIUCHAN,
                                      shu > 2 ? level : std::max(level - 1, 1), 0, 1000);
            break;
        }
    }
};

BuffKind pool(int type, EShield which) { return BuffKind(type).absorbs(which); }

const BuffKinds kinds{
    pool(BUFF_TYPE_SHIELD_PHYSICMAGIC, EShield::PhysicMagic),
    pool(BUFF_TYPE_SHIELD_PHYSIC, EShield::Physic),
    pool(BUFF_TYPE_SHIELD_MAGIC, EShield::Magic),
    pool(BUFF_TYPE_SHIELD_PHYSICMAGIC_DAQIAO, EShield::Daqiao).by<qyShieldPMDaqiao>(),
    pool(BUFF_TYPE_SHIELD_PHYSICMAGIC_QIDUN, EShield::Qidun),
    pool(BUFF_TYPE_SHIELD_PHYSICMAGIC_SUNQUAN, EShield::Sunquan),
    pool(BUFF_TYPE_SHIELD_PHYSICMAGIC_XUHUANG, EShield::Xuhuang),
    pool(BUFF_TYPE_SHIELD_PHYSICMAGIC_DONGBAI, EShield::Dongbai),
    pool(BUFF_TYPE_SHIELD_BINGJIA, EShield::Bingjia),
    pool(BUFF_TYPE_SHIELD_XUEDUN, EShield::Xuedun),
    pool(BUFF_TYPE_SHIELD_HUOYANDUN, EShield::Huoyandun),
    pool(BUFF_TYPE_SHIELD_CANGHAIDUN, EShield::CangHaiDun).by<qyShieldCangHaiDun>(),
    pool(BUFF_TYPE_SHIELD_ZHAOYUNSP, EShield::ZhaoyunSP).lastsEmpty().sets(EStatus::ZhaoyunSPShield),

    BuffKind(BUFF_TYPE_SHIELD_ROUNDREDUCE).reducesHits(&qyHero::roundReduce),
    BuffKind(BUFF_TYPE_SHIELD_ROUNDREDUCE_DINGFENG).reducesHits(&qyHero::dingfengRoundReduce),
    BuffKind(BUFF_TYPE_SHIELD_ROUNDREDUCE_XUSHENG).shield().endsWithHero().by<qyShieldReduceXusheng>(),
    BuffKind(BUFF_TYPE_SHIELD_ZHAOYUN).shield().endsWithHero().takesLess(),
    BuffKind(BUFF_TYPE_SHIELD_PANSHIDUN).shield().endsWithHero().sets(EStatus::Panshidun),
    BuffKind(BUFF_TYPE_MISC_LIUCHAN).shield().by<qyShieldLiuchan>(),
};

}  // namespace
