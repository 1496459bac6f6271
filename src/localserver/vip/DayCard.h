#pragma once
#include "base/data/Described.h"
#include "localserver/Claims.h"
#include "localserver/Role.h"
#include "localserver/ServerTime.h"
#include "tables/common/addAward.h"

/// A card that was bought for some days, and brings an award on each.
struct DayCard {
    /// The first day on which it no longer counts.
    std::int64_t EndDay = 0;
    std::int64_t TakenOn = 0;

    std::int64_t daysLeft() const { return std::max<std::int64_t>(EndDay - serverDay(), 0); }
    void prolong(std::int64_t days) { EndDay = std::max(EndDay, serverDay()) + days; }

    /// Today's award: `NotReached` while the card doesn't run.
    ClaimState award() const { return claimState(daysLeft() > 0, daysLeft() > 0 && TakenOn == serverDay()); }
    /// Marks it as taken, or answers why it can't be.
    [[nodiscard]] std::optional<EErrorCode> take() {
        const auto refusal = refusalOf(award());
        if (!refusal) TakenOn = serverDay();
        return refusal;
    }
    /// As a day is over: what it brought since the player's last day, and nobody took. It was paid for.
    void collectMissed(const Role& role, const std::vector<Award>& daily, std::vector<Award>& left) {
        const std::int64_t first = std::max(role.notes.Day, TakenOn + 1), end = std::min(EndDay, serverDay());
        addDays(left, daily, end - first);
        TakenOn = std::max(TakenOn, end - 1);
    }
    /// The clock has gone back to a day that was paid by then.
    void keepPaid() { TakenOn = std::min(TakenOn, serverDay()); }
    static void addDays(std::vector<Award>& left, const std::vector<Award>& daily, std::int64_t days) {
        if (days <= 0) return;
        for (const Award& award : timesOver(daily, static_cast<int>(days))) addAward(left, award);
    }
};
BOOST_DESCRIBE_STRUCT(DayCard, (), (EndDay, TakenOn))
