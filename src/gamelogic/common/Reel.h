#pragma once
#include <vector>

class Parts;

/// A strip of symbols that rolls up behind its window, 88 points from one to the next. Where a round ends,
/// the first symbols come again, so that it can jump back unseen.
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

/// Several side by side, counted from 1. The layout calls their windows "reel.1" … and what rolls behind each
/// "reel.1.strip".
///
///     reels[1].spinTo(7);
///     reels.turn(5, seconds);      every frame, until `areStopped`
class Reels {
public:
    Reels(Parts& layout, int count, const Reel& like);

    Reel& operator[](int number) { return reels_[static_cast<std::size_t>(number - 1)]; }
    /// Puts the strips where their reels stand.
    void show() const;
    /// Of so many rounds the last reel takes the fewest.
    void turn(int rounds, double seconds);
    bool areStopped() const;

private:
    Parts& layout_;
    std::vector<Reel> reels_;
};
