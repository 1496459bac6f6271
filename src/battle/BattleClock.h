#pragma once
#include <algorithm>

#include "battle/BattleTime.h"

/// The only clock that the battle's rules know. It moves in ticks, however fast the screen shows them.
///
/// Nobody counts time up: whoever waits remembers a moment and asks `reached`. So the clock knows the
/// earliest moment at which the rules have anything to do, and a battle that nobody watches leaps there.
class BattleClock {
public:
    /// While a step of a timeline runs, this is that step's own moment, else the tick's.
    BattleTime now() const { return now_; }

    bool reached(BattleTime moment) {
        if (now_ >= moment) return true;
        next_ = std::min(next_, moment);
        return false;
    }
    /// Whether more than the span has gone by since then.
    bool passed(BattleTime span, BattleTime since) { return reached(since + span + BattleTime{1}); }

    /// Something happened that the rules may have to answer, beyond what whoever did it does itself.
    void stir() { stirred_ = true; }
    bool isStirred() const { return stirred_; }

    BattleTime tick() const { return tick_; }
    void beginTick() { now_ = tick_ += kBattleTick; }
    void setStepTime(BattleTime moment) { now_ = moment; }
    void endSteps() { now_ = tick_; }

    /// Goes on to the first tick in which anything can happen, at the latest the next step. False when nobody
    /// waits for anything any more.
    bool leap(BattleTime nextStep) {
        const BattleTime next = stirred_ ? tick_ : std::min(next_, nextStep);
        if (next == kNever) return false;
        const auto idleTicks = (next - tick_ - BattleTime{1}) / kBattleTick;
        tick_ += idleTicks * kBattleTick;
        beginTick();
        return true;
    }

    /// Whether the rules may have anything to do in this tick. They look around then, and say anew what they
    /// wait for.
    bool isLookDue() const { return stirred_ || tick_ >= next_; }
    void beginLook() {
        stirred_ = false;
        next_ = kNever;
    }

private:
    BattleTime tick_{};
    BattleTime now_{};
    BattleTime next_ = kNever;
    bool stirred_ = false;
};
