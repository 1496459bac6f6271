#pragma once
#include <algorithm>
#include <array>
#include <bit>
#include <cstdint>
#include <limits>
#include <utility>
#include <vector>

#include "battle/BattleTime.h"
#include "battle/Task.h"

/// When the next steps of many timelines are due: those of ten units, two each, and what is nobody's own.
class DueBoard {
public:
    static constexpr std::size_t kPlaces = 21;

    struct Due {
        BattleTime when = kNever;
        std::size_t place = kPlaces;
    };
    void set(std::size_t place, BattleTime due) {
        const std::uint32_t bit = 1U << place;
        awaited_ = due == kNever ? awaited_ & ~bit : awaited_ | bit;
        if (due != kNever) keys_[place] = due.count() * kRoom + static_cast<std::int64_t>(place);
    }
    /// The lowest place of those whose step is due first.
    Due findFirst() const {
        std::int64_t first = kNobody;
        for (std::uint32_t left = awaited_; left; left &= left - 1)
            first = std::min(first, keys_[static_cast<std::size_t>(std::countr_zero(left))]);
        if (first == kNobody) return {};
        return {BattleTime{first / kRoom}, static_cast<std::size_t>(first % kRoom)};
    }

private:
    /// Moment and place in one number, so that the least is the first.
    static constexpr std::int64_t kRoom = 32;
    static constexpr std::int64_t kNobody = std::numeric_limits<std::int64_t>::max();
    std::array<std::int64_t, kPlaces> keys_{};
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

    /// The list before is left in its place.
    void start(std::vector<Step>& steps, BattleTime now) {
        steps_.swap(steps);
        begin(now);
    }
    /// A single one.
    void start(BattleTime wait, Task run, BattleTime now) {
        steps_.clear();
        steps_.push_back({wait, std::move(run)});
        begin(now);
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
    void begin(BattleTime now) {
        next_ = 0;
        lastStep_ = now;
        left_ = busy() ? steps_.front().wait : BattleTime{};
        if (!isFrozen_) goOn(now);
    }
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
