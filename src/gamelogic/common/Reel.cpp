#include "gamelogic/common/Reel.h"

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
    offset_ += rounds_ < 8 - number ? 36 * seconds * kFrames - number : number + 7;
    if (offset_ >= kEndOfRound) {
        ++rounds_;
        offset_ = kEndOfRound + 3 - kSymbol * symbols_;
    }
    if (rounds_ >= fewestRounds && offset_ >= offsetOf(symbol_)) standAt(symbol_);
}
