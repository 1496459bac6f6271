#pragma once
#include <functional>
#include <vector>

#include "battle/BattleTime.h"

/// A list of steps that run one after the other, each some time after the one before it. Starting another
/// list drops what was left of this one.
class Timeline {
public:
    struct Step {
        BattleTime wait{};
        std::function<void()> run;
    };

    void start(std::vector<Step> steps, BattleTime now) {
        steps_ = std::move(steps);
        next_ = 0;
        lastStep_ = now;
        due_ = steps_.empty() ? kNever : now + steps_.front().wait;
        if (frozenAt_ != kNever) frozenAt_ = now;
    }
    void stop() {
        next_ = steps_.size();
        due_ = kNever;
    }
    bool busy() const { return next_ < steps_.size(); }

    /// When the next step runs; never while frozen.
    BattleTime due() const { return frozenAt_ == kNever ? due_ : kNever; }

    BattleTime lastStep() const { return lastStep_; }

    void runNext() {
        const auto step = std::move(steps_[next_].run);
        ++next_;
        lastStep_ = due_;
        due_ = busy() ? due_ + steps_[next_].wait : kNever;
        step();
    }

    void freeze(BattleTime now) {
        if (frozenAt_ == kNever) frozenAt_ = now;
    }
    void thaw(BattleTime now) {
        if (frozenAt_ == kNever) return;
        if (due_ != kNever) due_ += now - frozenAt_;
        frozenAt_ = kNever;
    }

private:
    std::vector<Step> steps_;
    std::size_t next_ = 0;
    BattleTime due_ = kNever;
    BattleTime frozenAt_ = kNever;
    BattleTime lastStep_{};
};
