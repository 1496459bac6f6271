#include "battle/buff/kind/ControlBuffs.h"

#include "battle/buff/Buffs.h"

namespace {

/// A turn that is lost is over at once, so a stun stays until it has been seen for half a second. It never
/// costs another turn for that.
class qyControlHunmi final : public qyBaseBuff {
    void initMy() override { seenAt_ = battle().clock.now() + 0.5_s; }
    void update() override { isSpent_ = isSpent_ || qyBaseBuff::hasRunOut(); }
    bool hasRunOut() const override { return isSpent_ && battle().clock.reached(seenAt_); }
    void turnBegins() override {
        if (isSpent_) battle().buffs.removeHeroBuffById(*hero, buffId());
    }

    BattleTime seenAt_{};
    bool isSpent_ = false;
};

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
    control(BUFF_TYPE_CONTROL_HUNMI).sets(EStatus::Hunmi).again(kEachTick).by<qyControlHunmi>(),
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
