#pragma once
#include <algorithm>

#include "battle/BattleTime.h"

/// The only clock that the battle's rules know. It moves in ticks, however fast the screen shows them.
///
/// Nobody counts time up: whoever waits remembers a moment and asks `reached`. So the clock knows the
/// earliest moment at which anything can change, and a battle that nobody watches leaps there.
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

    /// Something happened that others may have to answer in the next tick.
    void stir() { stirred_ = true; }

    /// What has happened so far will be answered in this very tick.
    void settle() { stirred_ = false; }

    void beginTick() {
        tick_ += kBattleTick;
        now_ = tick_;
        next_ = kNever;
    }
    BattleTime tick() const { return tick_; }
    void setStepTime(BattleTime moment) { now_ = moment; }
    void endSteps() { now_ = tick_; }

    /// After a tick in which nothing happened: goes on to just before the first one in which something can.
    /// False when nobody waits for anything any more.
    bool leap() {
        if (stirred_) return true;
        if (next_ == kNever) return false;
        const auto idleTicks = (next_ - tick_ - BattleTime{1}) / kBattleTick;
        tick_ += idleTicks * kBattleTick;
        return true;
    }

private:
    BattleTime tick_{};
    BattleTime now_{};
    BattleTime next_ = kNever;
    bool stirred_ = false;
};
