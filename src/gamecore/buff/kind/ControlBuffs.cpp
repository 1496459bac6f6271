#include "gamecore/buff/Buffs.h"

namespace {

/// Whoever is taunted turns on who did it.
class qyControlChaofeng final : public qyBaseBuff {
    void initMy() override { hero->chaofengSrc = attacker; }
    void free() override { hero->chaofengSrc = nullptr; }
};

/// Burns a fifth of the maximum hit points it began with at each turn.
class qyControlDianran final : public qyBaseBuff {
    void initMy() override {
        burnt_ = std::floor(0.2 * hero->maxHp);
        hero->buffRoundHpAdd -= burnt_;
    }
    void free() override { hero->buffRoundHpAdd += burnt_; }

    double burnt_ = 0;
};

BuffKind control(int type) { return BuffKind(type).debuff().endsWithHero(); }

constexpr auto kEachTick = BuffKind::ESetAgain::EachTick;
constexpr auto kEachTurn = BuffKind::ESetAgain::EachTurn;

const BuffKinds kinds{
    control(BUFF_TYPE_CONTROL_HUNMI).sets(EStatus::Hunmi).again(kEachTick),
    control(BUFF_TYPE_CONTROL_CHENMO).sets(EStatus::Chenmo).again(kEachTick),
    control(BUFF_TYPE_CONTROL_CHAOFENG).by<qyControlChaofeng>(),
    control(BUFF_TYPE_CONTROL_ZHONGSHANG).sets(EStatus::Zhongshang).again(kEachTick),
    control(BUFF_TYPE_CONTROL_FENGYIN).sets(EStatus::Fengyin).again(kEachTick),
    control(BUFF_TYPE_CONTROL_CANFEI).sets(EStatus::Canfei).again(kEachTick),
    control(BUFF_TYPE_CONTROL_LIJIE).lasts(2).sets(EStatus::Lijie),
    control(BUFF_TYPE_CONTROL_HUNLUAN).lasts(2).sets(EStatus::Hunluan),
    control(BUFF_TYPE_CONTROL_DIANRAN)
        .lasts(2)
        .sets(EStatus::Dianran)
        .again(kEachTurn)
        .by<qyControlDianran>(),
};

}  // namespace
