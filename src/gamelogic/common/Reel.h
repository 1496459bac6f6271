#pragma once

/// A strip of symbols that rolls up behind its window, 88 points from one to the next. Where a round ends,
/// the first symbols come again, so that it can jump back unseen. Several stand side by side:
///
///     reel.spinTo(7);
///     reel.turn(number, 3, seconds);      every frame, for the reel of that number from 1
///     strip.setPosition(0, reel.position());
class Reel {
public:
    /// So many different symbols; `last` is the number at which the strip ends.
    Reel(int symbols, int last, int symbol) : symbols_(symbols), last_(last) { standAt(symbol); }

    void standAt(int symbol);
    void spinTo(int symbol);
    /// Turns quickly at first, the fewer rounds the higher its number, and stops at its symbol after
    /// `fewestRounds` at the earliest.
    void turn(int number, int fewestRounds, double seconds);

    /// What it shows, or will show.
    int symbol() const { return symbol_; }
    bool isStopped() const { return isStopped_; }
    float position() const { return static_cast<float>(offset_ - 1); }

private:
    static constexpr double kSymbol = 88;
    double offsetOf(int symbol) const { return kSymbol * (symbol - last_); }

    int symbols_;
    int last_;
    int symbol_ = 1;
    int rounds_ = 0;
    double offset_ = 0;
    bool isStopped_ = true;
};
