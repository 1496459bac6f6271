#include "battle/buff/Buffs.h"

// States in which a unit isn't itself: a scarecrow, an exile, a soul.

namespace {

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

/// A soul gathers its wounds from nothing, and shows them only while it is one.
class qyMiscZuoci final : public qyBaseBuff {
    void initMy() override { hero->accumulator.value = 0; }
    void free() override { hero->accumulator.value = 0; }
};

/// The sign of a fallen unit that waits for its return.
class qyMiscXiahoudunSP final : public qyBaseBuff {
    void update() override { buffIsEnd = !hero->isDie(); }
};

const BuffKinds kinds{
    BuffKind(BUFF_TYPE_MISC_DAOCAOREN).lasts(1).debuff().endsWithHero().sets(EStatus::Daocaoren),
    BuffKind(BUFF_TYPE_MISC_LIUFANG).lasts(2).debuff().endsWithHero().sets(EStatus::Liufang),
    BuffKind(BUFF_TYPE_MISC_FANGZHU).lasts(3).endsWithHero().sets(EStatus::Fangzhu),
    BuffKind(BUFF_TYPE_MISC_LINGHUN).lasts(1000).sets(EStatus::Linghun | EStatus::ImmuneDebuff),
    BuffKind(BUFF_TYPE_MISC_YUJI)
        .lasts(30)
        .sets(EStatus::ImmuneControl | EStatus::ImmuneDebuff)
        .eachTick()
        .by<qyMiscYuji>(),
    BuffKind(BUFF_TYPE_MISC_ZUOCI).lasts(30).sets(EStatus::ZuociSoul).by<qyMiscZuoci>(),
    BuffKind(BUFF_TYPE_MISC_XIAHOUDUNSP).lasts(1000).eachTick().by<qyMiscXiahoudunSP>(),
};

}  // namespace
