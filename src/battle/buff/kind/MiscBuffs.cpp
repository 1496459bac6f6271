#include "battle/buff/kind/MiscBuffs.h"

#include "battle/buff/Buffs.h"
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"

// States that skills of single heroes put on units. What a state means stands where it is asked for.

namespace {

/// Untouchable, and its turn begins with more morale.
class qyMiscGuwu final : public qyBaseBuff {
    void newRound() override { hero->addMpAndTell(30); }
};

/// Melts the shields that its unit holds.
class qyMiscRongjie final : public qyBaseBuff {
    void initMy() override { battle().buffs.clearHeroShield(*hero); }
};

/// Marks the slot of a unit that can't be called back.
class qyMiscYanmie final : public qyBaseBuff {
    static constexpr int kMark = 11050012;
    void initMy() override {
        battle().view.groundEffect(*hero, hero->forceType, hero->getFixPosition(), kMark);
    }
    void free() override { battle().view.effectRemoved(*hero, kMark); }
};

/// Washes its unit clean, and keeps it so.
class qyMiscZhouyu final : public qyBaseBuff {
    void initMy() override { battle().buffs.removeHeroAllDebuff(*hero); }
};

/// Nobody but its partner can hurt its unit. Ends for both, and who opened the duel gains from winning it.
class qyMiscDuijue final : public qyBaseBuff {
public:
    static double keepOthersOff(qyBaseBuff&, double immune, Hit& hit) {
        const qyHero* partner = hit.target.targetDuijue;
        return immune > 0 || !partner || partner == &hit.attacker ? immune
                                                                  : hit.keptOff(ECombatBubble::Duijue);
    }
    static double reward(qyBaseBuff&, double damage, Hit& hit) {
        if (hit.target.sourceDuijue == &hit.attacker) {
            hit.attacker.addExtraDamage(0.3);
            hit.attacker.battle.view.bubble(hit.attacker, ECombatBubble::PhysicMagicDamageUp);
        }
        return damage;
    }

private:
    void free() override {
        for (qyHero* partner :
             {std::exchange(hero->sourceDuijue, nullptr), std::exchange(hero->targetDuijue, nullptr)}) {
            if (partner) battle().buffs.setBuffIsEnd(*partner, BUFF_TYPE_MISC_DUIJUE);
        }
    }
};

/// Weakens its unit, and costs it morale after each action.
class qyMiscWeizhen final : public qyBaseBuff {
    void initMy() override { hero->addExtraDamage(-param1); }
    void free() override { hero->addExtraDamage(param1); }
    void turnEnds() override { hero->addMpAndTell(-20); }
};

/// Its unit pays for a shield at each turn with a fifth of its hit points.
class qyMiscCaoza final : public qyBaseBuff {
    void newMyRound() override {
        hero->addHp(nullptr, -0.2 * hero->curHp, {}, HpRule::KeepsOne);
        battle().buffs.createShield(hero, *hero, BUFF_TYPE_SHIELD_PHYSICMAGIC, 0.2 * hero->maxHp);
    }
};

/// Calls its unit back from the dead, once.
class qyMiscFengming final : public qyBaseBuff {
    void update() override {
        if (!hero->isDie()) return;
        hero->resurrect(nullptr, std::max(param1, 0.01 * hero->maxHp));
        buffIsEnd = true;
    }
};
double calcFengmingDamage(qyBaseBuff& buff, double damage, Hit&) {
    return std::max(damage + buff.param1, 1.0);
}

/// Puts the music that would have healed its unit into the next blow.
double calcMengjiDamage(qyBaseBuff&, double damage, Hit& hit) {
    qyBuffSystem& buffs = hit.attacker.battle.buffs;
    if (const qyBaseBuff* music = buffs.getHeroHasBuff(hit.attacker, BUFF_TYPE_MISC_QINYIN))
        damage += music->param1;
    buffs.removeHeroBuffById(hit.attacker, BUFF_TYPE_MISC_QINYIN);
    return std::max(damage, 1.0);
}

/// Its unit's blows take half the MP of enemies who have more than 40.
double stealMp(qyBaseBuff&, double damage, Hit& hit) {
    if (hit.isBurn || hit.target.curMp <= 40 || hit.attacker.isSameSide(hit.target)) return damage;
    const double stolen = hit.target.curMp / 2;
    hit.target.addMpAndTell(-stolen);
    hit.attacker.addMpAndTell(stolen);
    return damage;
}

double healInstead(qyBaseBuff&, double damage, Hit& hit) {
    hit.target.addHp(&hit.attacker, damage, {}, HpRule::KeepsOne);
    hit.critical = false;
    hit.isSpent = true;
    return damage;
}

double halveNormalAttack(qyBaseBuff&, double damage, Hit& hit) {
    return hit.skill.skillSeqIndex == 0 ? damage * 0.5 : damage;
}

double isSure(qyBaseBuff&, double, Hit&) { return 1000; }

double drainAll(qyBaseBuff&, double damage, Hit& hit) {
    hit.drain(damage - hit.absorbed);
    return damage;
}

/// Poison eats morale at each turn.
class qyMiscZhongdu final : public qyBaseBuff {
    void newRound() override { hero->addMpAndTell(-10); }
};

/// Spares its unit four fifths of every hit, and heals the side by as much when it ends.
class qyMiscShenen final : public qyBaseBuff {
public:
    static double calcShenenReduce(qyBaseBuff& buff, double damage, Hit& hit) {
        const double left = damage * (1 - 0.8);
        static_cast<qyMiscShenen&>(buff).spared_ += damage - left;
        return hit.softened(left);
    }

private:
    void free() override {
        constexpr int kGrace = 21170011;
        if (spared_ <= 0 || battle().isFinished()) return;
        const HeroList living = battle().getLivedHeros(hero->forceType);
        for (qyHero* ally : living) {
            ally->cure(hero, std::ceil(spared_ / static_cast<double>(living.size())));
            battle().view.effect(*ally, kGrace, {});
        }
    }

    double spared_ = 0;
};

bool isPhysic(const qyHero& hero) { return hero.isPhysic(); }

BuffKind good(int type) { return BuffKind(type); }
BuffKind bad(int type) { return BuffKind(type).debuff(); }

const BuffKinds kinds{
    // Keep it from acting.
    bad(BUFF_TYPE_MISC_JIAOXIE).lasts(1).endsWithHero().sets(EStatus::Jiaoxie).givenOnlyTo(isPhysic),
    bad(BUFF_TYPE_MISC_PANSHAN).lasts(2, 0.5).endsWithHero().sets(EStatus::Panshan),

    // Keep others from hurting or helping it.
    good(BUFF_TYPE_MISC_GUWU).lasts(1).endsWithHero().sets(EStatus::Guwu).by<qyMiscGuwu>(),
    good(BUFF_TYPE_MISC_DUIJUE)
        .lasts(2)
        .endsWithHero()
        .sets(EStatus::Duijue)
        .changesHit(EHitStep::Immune, EHitRole::Target, qyMiscDuijue::keepOthersOff)
        .changesHit(EHitStep::Killed, EHitRole::Target, qyMiscDuijue::reward)
        .by<qyMiscDuijue>(),
    good(BUFF_TYPE_MISC_QINGXING).lasts(1000).sets(EStatus::Qingxing),
    good(BUFF_TYPE_MISC_ZHOUYU).endsWithHero().sets(EStatus::ImmuneDebuff).by<qyMiscZhouyu>(),
    bad(BUFF_TYPE_MISC_DIANRAN).endsWithHero().sets(EStatus::Dianran),
    bad(BUFF_TYPE_MISC_RONGJIE).lasts(2).endsWithHero().sets(EStatus::Rongjie).by<qyMiscRongjie>(),
    bad(BUFF_TYPE_MISC_YANMIE).lasts(1000).sets(EStatus::Yanmie).by<qyMiscYanmie>(),

    // Change its hits.
    good(BUFF_TYPE_MISC_KANPO).lasts(2).changesHit({EHitStep::Landing, 100}, EHitRole::Attacker, stealMp),
    good(BUFF_TYPE_MISC_SHALU)
        .lasts(2)
        .changesHit({EHitStep::ViolentRate, 1000}, EHitRole::Attacker, isSure)
        .changesHit({EHitStep::Landed, -20}, EHitRole::Attacker, drainAll),
    bad(BUFF_TYPE_MISC_DONGYAO)
        .lasts(1)
        .changesHit({EHitStep::PvPPower, 1000}, EHitRole::Attacker, healInstead),
    good(BUFF_TYPE_MISC_JIANGZHI)
        .lasts(2)
        .endsWithHero()
        .changesHit(EHitStep::Skill, EHitRole::Attacker, halveNormalAttack),
    bad(BUFF_TYPE_MISC_WEISHE).lasts(1).endsWithHero().dealsMore(EDamageKind::Both, -0.4),
    bad(BUFF_TYPE_MISC_WEIZHEN).lasts(2, 0.5).endsWithHero().by<qyMiscWeizhen>(),
    bad(BUFF_TYPE_MISC_ZHANLI)
        .lasts(2)
        .endsWithHero()
        .dealsMore(EDamageKind::Physic, -0.3)
        .takesMore(EDamageKind::Physic, 0.2),
    bad(BUFF_TYPE_MISC_CAOZA).lasts(1).dealsMore(EDamageKind::Both, 0.3).by<qyMiscCaoza>(),
    good(BUFF_TYPE_MISC_FENGMING)
        .changesHit({EHitStep::Zhuling, 20}, EHitRole::Attacker, calcFengmingDamage)
        .eachTick()
        .by<qyMiscFengming>(),
    good(BUFF_TYPE_MISC_MENGJI)
        .lasts(2)
        .changesHit({EHitStep::Zhuling, 50}, EHitRole::Attacker, calcMengjiDamage),
    good(BUFF_TYPE_MISC_BAOZOU).endsWithHero().dealsMore().says(ECombatBubble::PhysicMagicDamageUp),
    good(BUFF_TYPE_MISC_BAWANG)
        .endsWithHero()
        .sets(EStatus::ImmuneDebuff)
        .dealsMore(EDamageKind::Physic)
        .says(ECombatBubble::PhysicDamageUp),
    bad(BUFF_TYPE_MISC_BIAOJI)
        .lasts(2, 0.5)
        .endsWithHero()
        .dealsMore(EDamageKind::Both, -0.3)
        .takesMore(EDamageKind::Both, 0.25),

    // Give or take at each turn.
    BuffKind(BUFF_TYPE_MISC_YEGUI).debuff(BuffKind::EDebuff::WhenNegative).changesHpEachTurn(),
    bad(BUFF_TYPE_MISC_ZHONGDU).lasts(3).endsWithHero().by<qyMiscZhongdu>(),

    // Make something of a shield that ends.
    good(BUFF_TYPE_MISC_ENZE).lasts(1000),
    good(BUFF_TYPE_MISC_RONGGUANG).lasts(2),

    // Change the hits that it takes.
    bad(BUFF_TYPE_MISC_ZUZHOU)
        .lasts(2, -0.25)
        .endsWithHero()
        .sets(EStatus::Zuzhou)
        .again(BuffKind::ESetAgain::EachTick)
        .takesLess(),
    bad(BUFF_TYPE_MISC_SUIJIA)
        .lasts(2)
        .changesHit({EHitStep::ViolentRate, -20}, EHitRole::Target,
                    [](qyBaseBuff&, double chance, Hit& hit) {
                        return hit.attacker.isPhysic() ? chance + 300 : chance;
                    }),
    bad(BUFF_TYPE_MISC_SUODING)
        .lasts(2)
        .rises()
        .takesMore(EDamageKind::Physic, 0.5)
        .says(ECombatBubble::PhysicMagicDefendDown),
    bad(BUFF_TYPE_MISC_JIUQI).lasts(2).takesMore(EDamageKind::Magic, 0.5),
    good(BUFF_TYPE_MISC_POJIA).lasts(2).takesMore(EDamageKind::Physic, 0.3),
    good(BUFF_TYPE_MISC_SUODI).lasts(2).takesMore(EDamageKind::Both, 0.15),
    good(BUFF_TYPE_MISC_XUESHA)
        .lasts(30)
        .rises()
        .takesLess(EDamageKind::Both, 0.3)
        .says(ECombatBubble::PhysicMagicDefendUp),
    good(BUFF_TYPE_MISC_SHENEN)
        .lasts(2)
        .changesHit({EHitStep::DongBuff, 50}, EHitRole::Target, qyMiscShenen::calcShenenReduce)
        .by<qyMiscShenen>(),

    // Marks that skills ask for.
    bad(BUFF_TYPE_MISC_BAOFENG).lasts(30),
    bad(BUFF_TYPE_MISC_YISUN).lasts(2),
    good(BUFF_TYPE_MISC_BAWANG_SP).endsWithHero(),
    good(BUFF_TYPE_MISC_LONGYAN).lasts(3),
    good(BUFF_TYPE_MISC_XUEYESHENGYAN).lasts(2),

    // Listed like any buff, but nothing goes by it.
    good(BUFF_TYPE_MISC_LVBUABS),
    good(BUFF_TYPE_MISC_MONGWANG),
    bad(BUFF_TYPE_MISC_ZHUOSHAO).endsWithHero(),
    BuffKind(BUFF_TYPE_MISC_ZHOUTAI).neverMade(),
};

}  // namespace
