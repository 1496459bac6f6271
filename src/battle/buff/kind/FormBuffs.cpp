#include "battle/buff/kind/FormBuffs.h"

#include "battle/buff/Buffs.h"

// States in which a unit isn't itself: a scarecrow, an exile, a soul.

namespace {

/// Its figure is gone for as long as any of these states lasts.
class qyOutOfSight final : public qyBaseBuff {
    void initMy() override { hero->look.hidden = true; }
    void free() override {
        hero->look.hidden =
            hero->is(EStatus::Daocaoren) || hero->is(EStatus::Liufang) || hero->is(EStatus::Linghun);
    }
};

/// The banished are out of reach for physical attackers, and magic hurts them twice as much.
class qyMiscFangzhu final : public qyBaseBuff {
public:
    static double keepOff(qyBaseBuff&, double immune, Hit& hit) {
        return immune > 0 || !hit.attacker.isPhysic() ? immune : hit.keptOff(ECombatBubble::ImmunePhysic);
    }
    static double expose(qyBaseBuff&, double damage, Hit& hit) {
        return hit.attacker.isMagic() ? hit.softened(damage * 2, ECombatBubble::MagicDefendDown) : damage;
    }

private:
    void initMy() override { hero->look.opacity = 100; }
    void free() override { hero->look.opacity = 255; }
};

/// Two turns in the void. The unit stays there, even beyond the buff, until a skill of its own leads it out.
class qyMiscYuji final : public qyBaseBuff {
    void initMy() override {
        hero->set(EStatus::Yikong);
        hero->set(EStatus::YikongNeedExit, false);
        lastTurn_ = hero->accumRoundCount + 2;
    }
    void update() override {
        const int turnsOver = hero->accumRoundCount - (hero->isRoundEnd() ? 0 : 1);
        if (hero->isDie() || turnsOver >= lastTurn_) hero->set(EStatus::YikongNeedExit);
    }
    void free() override { hero->set(EStatus::YikongNeedExit); }

    int lastTurn_ = 0;
};

/// A soul fades in and out. It gathers its wounds from nothing, and shows them only while it is one.
class qyMiscZuoci final : public qyBaseBuff {
    void initMy() override {
        hero->accumulator.value = 0;
        since_ = battle().clock.now();
    }
    void update() override {
        const double fades = toSeconds(battle().clock.now() - since_) / 0.75;
        hero->look.opacity = static_cast<int>(255 * std::abs(std::fmod(fades, 2) - 1));
    }
    void free() override {
        hero->accumulator.value = 0;
        hero->look.opacity = 255;
    }

    BattleTime since_{};
};

/// The sign of a fallen unit that waits for its return.
class qyMiscXiahoudunSP final : public qyBaseBuff {
    void update() override { buffIsEnd = !hero->isDie(); }
};

const BuffKinds kinds{
    BuffKind(BUFF_TYPE_MISC_DAOCAOREN)
        .lasts(1)
        .debuff()
        .endsWithHero()
        .sets(EStatus::Daocaoren)
        .by<qyOutOfSight>(),
    BuffKind(BUFF_TYPE_MISC_LIUFANG)
        .lasts(2)
        .debuff()
        .endsWithHero()
        .sets(EStatus::Liufang)
        .by<qyOutOfSight>(),
    BuffKind(BUFF_TYPE_MISC_FANGZHU)
        .lasts(3)
        .endsWithHero()
        .changesHit({EHitStep::Immune, 10}, EHitRole::Target, qyMiscFangzhu::keepOff)
        .changesHit({EHitStep::Extra, -10}, EHitRole::Target, qyMiscFangzhu::expose)
        .by<qyMiscFangzhu>(),
    BuffKind(BUFF_TYPE_MISC_LINGHUN)
        .lasts(1000)
        .sets(EStatus::Linghun | EStatus::ImmuneDebuff)
        .by<qyOutOfSight>(),
    BuffKind(BUFF_TYPE_MISC_YUJI)
        .lasts(30)
        .sets(EStatus::ImmuneControl | EStatus::ImmuneDebuff)
        .eachTick()
        .by<qyMiscYuji>(),
    BuffKind(BUFF_TYPE_MISC_ZUOCI).lasts(30).sets(EStatus::GathersWounds).eachTick().by<qyMiscZuoci>(),
    BuffKind(BUFF_TYPE_MISC_XIAHOUDUNSP).lasts(1000).eachTick().by<qyMiscXiahoudunSP>(),
};

}  // namespace
