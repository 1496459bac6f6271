#pragma once
#include <functional>
#include <utility>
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
        left_ = busy() ? steps_.front().wait : BattleTime{};
        if (!isFrozen_) goOn(now);
    }
    void stop() {
        next_ = steps_.size();
        due_ = kNever;
    }
    bool busy() const { return next_ < steps_.size(); }

    /// When the next step runs; never while frozen.
    BattleTime due() const { return due_; }

    BattleTime lastStep() const { return lastStep_; }

    void runNext() {
        const auto step = std::move(steps_[next_].run);
        ++next_;
        lastStep_ = due_;
        due_ = busy() ? due_ + steps_[next_].wait : kNever;
        step();
    }

    void freeze(BattleTime now) {
        if (std::exchange(isFrozen_, true)) return;
        left_ = due_ - now;
        due_ = kNever;
    }
    void thaw(BattleTime now) {
        if (std::exchange(isFrozen_, false)) goOn(now);
    }

private:
    void goOn(BattleTime now) { due_ = busy() ? now + left_ : kNever; }

    std::vector<Step> steps_;
    std::size_t next_ = 0;
    BattleTime due_ = kNever;
    /// Of the wait for the next step, while frozen.
    BattleTime left_{};
    bool isFrozen_ = false;
    BattleTime lastStep_{};
};
