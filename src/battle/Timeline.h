#pragma once
#include <array>
#include <bit>
#include <cstdint>
#include <tuple>
#include <utility>
#include <vector>

#include "battle/BattleTime.h"
#include "battle/Task.h"

/// When the next steps of many timelines are due.
class DueBoard {
public:
    static constexpr std::size_t kPlaces = 20;

    BattleTime get(std::size_t place) const { return dues_[place]; }
    void set(std::size_t place, BattleTime due) {
        const std::uint32_t bit = 1U << place;
        dues_[place] = due;
        awaited_ = due == kNever ? awaited_ & ~bit : awaited_ | bit;
    }
    /// The lowest place of those whose step is due first; none when nobody waits.
    std::size_t findFirst() const {
        std::size_t first = kPlaces;
        BattleTime earliest = kNever;
        for (std::uint32_t left = awaited_; left; left &= left - 1) {
            const auto place = static_cast<std::size_t>(std::countr_zero(left));
            if (dues_[place] < earliest) std::tie(first, earliest) = std::tuple(place, dues_[place]);
        }
        return first;
    }

private:
    std::array<BattleTime, kPlaces> dues_{};
    /// One bit for each place with a step to come.
    std::uint32_t awaited_ = 0;
};

/// A list of steps that run one after the other, each some time after the one before it. Starting another
/// list drops what was left of this one.
class Timeline {
public:
    Timeline() = default;
    Timeline(const Timeline&) = delete;

    struct Step {
        BattleTime wait{};
        Task run;
    };

    void start(std::vector<Step> steps, BattleTime now) {
        steps_ = std::move(steps);
        next_ = 0;
        lastStep_ = now;
        left_ = busy() ? steps_.front().wait : BattleTime{};
        if (!isFrozen_) goOn(now);
    }
    /// A single one.
    void start(BattleTime wait, Task run, BattleTime now) {
        std::vector<Step> steps;
        steps.push_back({wait, std::move(run)});
        start(std::move(steps), now);
    }
    void stop() {
        next_ = steps_.size();
        setDue(kNever);
    }
    bool busy() const { return next_ < steps_.size(); }

    /// When the next step runs; never while frozen.
    BattleTime due() const { return due_; }
    /// Keeps that moment on a board, too, from now on; or no longer.
    void noteOn(DueBoard* board, std::size_t place = 0) {
        board_ = board;
        place_ = place;
        setDue(due_);
    }

    BattleTime lastStep() const { return lastStep_; }

    void runNext() {
        auto step = std::move(steps_[next_].run);
        ++next_;
        lastStep_ = due_;
        setDue(busy() ? due_ + steps_[next_].wait : kNever);
        step();
    }

    void freeze(BattleTime now) {
        if (std::exchange(isFrozen_, true)) return;
        left_ = due_ - now;
        setDue(kNever);
    }
    void thaw(BattleTime now) {
        if (std::exchange(isFrozen_, false)) goOn(now);
    }

private:
    void goOn(BattleTime now) { setDue(busy() ? now + left_ : kNever); }
    void setDue(BattleTime due) {
        due_ = due;
        if (board_) board_->set(place_, due);
    }

    std::vector<Step> steps_;
    std::size_t next_ = 0;
    BattleTime due_ = kNever;
    DueBoard* board_ = nullptr;
    std::size_t place_ = 0;
    /// Of the wait for the next step, while frozen.
    BattleTime left_{};
    bool isFrozen_ = false;
    BattleTime lastStep_{};
};
