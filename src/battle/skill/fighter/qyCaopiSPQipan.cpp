/*
 * Changes a slot at once and plays out the visible side as delayed steps: the animation, then the
 * hit callback, then the end callback. Each step remembers its slot's change number and runs only
 * if that is still current. The battle and side it works on are set by of(), so the board must be
 * fetched through it.
 */
#include "battle/skill/fighter/qyCaopiSPQipan.h"

namespace {

constexpr std::string_view kStone = "animation/effect/role/caopisp_qizi/caopisp_qizi";
constexpr BattleTime kTouchesAfter = 8_f;
constexpr BattleTime kLiesAfter = 18_f;
/// A little longer than a missile's hit takes.
constexpr BattleTime kEndWait = FIGHT_RANGEWAIT_TIME * 11 / 10;

}  // namespace

qyCaopiSPQipan& qyCaopiSPQipan::of(Battle& battle, ForceType side) {
    auto& board = battle.getCombatPlayer(side).shared<qyCaopiSPQipan>();
    board.battle_ = &battle;
    board.side_ = side;
    return board;
}

void qyCaopiSPQipan::setRandomPosQizi(EQizi colour, BattleTime delay, HitCallback lands, EndCallback ends) {
    if (isFull()) return;
    const int slot = findEmptyPos();
    const bool black = colour == EQizi::Black;
    change(slot, colour, delay, black ? "enter_hei" : "enter_bai", std::move(lands));
    later(slot, delay + kLiesAfter,
          [this, slot, black] { show(slot, black ? "loop_hei" : "loop_bai", true); });
    later(slot, delay + kLiesAfter + kEndWait, std::move(ends));
}

void qyCaopiSPQipan::removeQizi(int slot, BattleTime delay, HitCallback lifts, EndCallback ends) {
    // Read before change() empties the slot, since the colour picks the exit animation.
    const EQizi colour = getQizi(slot);
    if (colour == EQizi::None) return;
    change(slot, EQizi::None, delay, colour == EQizi::Black ? "exit_hei" : "exit_bai", std::move(lifts));
    later(slot, delay + kTouchesAfter + kEndWait, std::move(ends));
}

int qyCaopiSPQipan::findEmptyPos() {
    // Counts empty slots only and needs at least one. With 2, 5 and 9 empty and a draw of 1, slot
    // 2 is passed and 5 is returned.
    int toPass = battle_->dice.random(0, getCount(EQizi::None) - 1);
    int slot = 1;
    while (getQizi(slot) != EQizi::None || toPass-- > 0) ++slot;
    return slot;
}

void qyCaopiSPQipan::change(int slot, EQizi to, BattleTime delay, std::string_view animation,
                            HitCallback hits) {
    slots_[placeOf(slot)] = to;
    // Raised before any step is scheduled, so that the new steps carry the new number and those of
    // the previous change lapse.
    ++changes_[placeOf(slot)];
    later(slot, delay, [this, slot, animation] {
        show(slot, animation, false);
        battle_->view.sound("audio/sound/rise_normal.mp3");
    });
    // hits must not be empty: later() skips an empty step, but here it sees only the lambda around
    // it.
    later(slot, delay + kTouchesAfter, [slot, hits = std::move(hits)] { hits(slot); });
}

void qyCaopiSPQipan::later(int slot, BattleTime after, std::function<void()> step) {
    if (!step) return;
    battle_->later(after, [this, slot, change = changes_[placeOf(slot)], step = std::move(step)] {
        if (change == changes_[placeOf(slot)]) step();
    });
}

void qyCaopiSPQipan::show(int slot, std::string_view animation, bool loop) const {
    battle_->view.slotMarked(side_, slot, kStone, animation, loop);
}
