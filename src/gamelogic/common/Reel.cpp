/*
 * Moves strips by an offset that grows with every turn. At the end of a round it jumps back by
 * about one set of symbols, and once enough rounds are done it snaps to the target. `Reels` turns
 * its reels by their numbers and then places the strips.
 */
#include "gamelogic/common/Reel.h"

#include "gamebase/window/Parts.h"

void Reel::standAt(int symbol) {
    symbol_ = symbol;
    offset_ = offsetOf(symbol);
    isStopped_ = true;
}

void Reel::spinTo(int symbol) {
    offset_ = offsetOf(symbol_);
    symbol_ = symbol;
    rounds_ = 0;
    isStopped_ = false;
}

void Reel::turn(int number, int fewestRounds, double seconds) {
    constexpr double kFrames = 30, kEndOfRound = -131;
    if (isStopped_) return;
    // Reel 1 moves 35 points in a thirtieth of a second during rounds 0 to 6, then 8 points a
    // call, whatever the time.
    offset_ += rounds_ < 8 - number ? 36 * seconds * kFrames - number : number + 7;
    if (offset_ >= kEndOfRound) {
        ++rounds_;
        offset_ = kEndOfRound + 3 - kSymbol * symbols_;
    }
    // The jump keeps the offset below -131, so a target must stand at least two before `last_` to
    // be reached: 88 * -2 = -176 is below it, 88 * -1 = -88 is not.
    if (rounds_ >= fewestRounds && offset_ >= offsetOf(symbol_)) standAt(symbol_);
}

Reels::Reels(Parts& layout, int count, const Reel& like)
    : layout_(layout), reels_(static_cast<std::size_t>(count), like) {
    for (int number = 1; number <= count; ++number)
        layout.part(fmt::format("reel.{}", number)).setClipsChildren(true);
    show();
}

void Reels::show() const {
    int number = 0;
    for (const Reel& reel : reels_)
        layout_.part(fmt::format("reel.{}.strip", ++number)).setPosition(0, reel.position());
}

void Reels::turn(int rounds, double seconds) {
    int number = 0;
    for (Reel& reel : reels_) {
        ++number;
        reel.turn(number, rounds - number, seconds);
    }
    show();
}

bool Reels::areStopped() const { return std::ranges::all_of(reels_, &Reel::isStopped); }
