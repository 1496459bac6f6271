#include "gamecore/buff/Buffs.h"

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

/// Washes its unit clean, and keeps it so.
class qyMiscZhouyu final : public qyBaseBuff {
    void initMy() override { battle().buffs.removeHeroAllDebuff(*hero); }
};

/// Ends for both.
class qyMiscDuijue final : public qyBaseBuff {
    void free() override {
        for (qyHero* partner :
             {std::exchange(hero->sourceDuijue, nullptr), std::exchange(hero->targetDuijue, nullptr)}) {
            if (partner) battle().buffs.removeHeroBuffById(*partner, BUFF_TYPE_MISC_DUIJUE);
        }
    }
};

/// Weakens its unit, and costs it morale after each action.
class qyMiscWeizhen final : public qyBaseBuff {
    void initMy() override { hero->addExtraDamage(-param1); }
    void free() override { hero->addExtraDamage(param1); }
    void turnEnds() override { hero->addMpAndTell(-20); }
};

BuffKind good(int type) { return BuffKind(type); }
BuffKind bad(int type) { return BuffKind(type).debuff(); }

const BuffKinds kinds{
    // Keep it from acting.
    bad(BUFF_TYPE_MISC_BINGDONG).endsWithHero().sets(EStatus::Bingdong),
    bad(BUFF_TYPE_MISC_JIAOXIE).endsWithHero().sets(EStatus::Jiaoxie).onlyFor([](const qyHero& hero) {
        return hero.isPhysic();
    }),
    bad(BUFF_TYPE_MISC_DAOCAOREN).endsWithHero().sets(EStatus::Daocaoren),
    bad(BUFF_TYPE_MISC_LIUFANG).endsWithHero().sets(EStatus::Liufang),
    bad(BUFF_TYPE_MISC_PANSHAN).endsWithHero().sets(EStatus::Panshan),

    // Keep others from hurting or helping it.
    good(BUFF_TYPE_MISC_GUWU).endsWithHero().sets(EStatus::Guwu).by<qyMiscGuwu>(),
    good(BUFF_TYPE_MISC_LINGHUN).sets(EStatus::Linghun | EStatus::ImmuneDebuff),
    good(BUFF_TYPE_MISC_FANGZHU).endsWithHero().sets(EStatus::Fangzhu),
    good(BUFF_TYPE_MISC_ZHANGCHUNHUA).sets(EStatus::ZhangchunhuaDark),
    good(BUFF_TYPE_MISC_DUIJUE).endsWithHero().sets(EStatus::Duijue).by<qyMiscDuijue>(),
    good(BUFF_TYPE_MISC_QINGXING).sets(EStatus::Qingxing),
    good(BUFF_TYPE_MISC_ZHOUYU).endsWithHero().sets(EStatus::ImmuneDebuff).by<qyMiscZhouyu>(),
    bad(BUFF_TYPE_MISC_DIANRAN).endsWithHero().sets(EStatus::Dianran),
    bad(BUFF_TYPE_MISC_RONGJIE).endsWithHero().sets(EStatus::Rongjie).by<qyMiscRongjie>(),
    bad(BUFF_TYPE_MISC_YANMIE).sets(EStatus::Yanmie),

    // Change its hits.
    good(BUFF_TYPE_MISC_KANPO).sets(EStatus::Kanpo),
    good(BUFF_TYPE_MISC_SHALU).sets(EStatus::Shalu),
    bad(BUFF_TYPE_MISC_DONGYAO).sets(EStatus::Dongyao),
    good(BUFF_TYPE_MISC_JIANGZHI).endsWithHero().sets(EStatus::Jiangzhi),
    bad(BUFF_TYPE_MISC_WEISHE).endsWithHero().dealsMore(EDamageKind::Both, -0.4),
    bad(BUFF_TYPE_MISC_WEIZHEN).endsWithHero().by<qyMiscWeizhen>(),
    bad(BUFF_TYPE_MISC_ZHANLI)
        .endsWithHero()
        .dealsMore(EDamageKind::Physic, -0.3)
        .takesLess(EDamageKind::Physic, -0.2),

    // Change those it takes.
    bad(BUFF_TYPE_MISC_ZUZHOU)
        .endsWithHero()
        .sets(EStatus::Zuzhou)
        .again(BuffKind::ESetAgain::EachTick)
        .takesLess(),
    bad(BUFF_TYPE_MISC_DONGSHANG).endsWithHero().sets(EStatus::Dongshang),
    bad(BUFF_TYPE_MISC_SUIJIA).sets(EStatus::Suijia),
    bad(BUFF_TYPE_MISC_SUODING).takesLess(EDamageKind::Physic, -0.5),
    good(BUFF_TYPE_MISC_POJIA).takesLess(EDamageKind::Physic, -0.3),
    good(BUFF_TYPE_MISC_SUODI).takesLess(EDamageKind::Both, -0.15),
    good(BUFF_TYPE_MISC_XUESHA).takesLess(EDamageKind::Both, 0.3),
};

}  // namespace
