/*
 * Cuts the time since the first start into equal weeks and tells which one the server's clock is
 * in. Before that start the number stays 0, while start and end already name the first week.
 */
#include "localserver/crossserver/Season.h"

#include "localserver/ServerTime.h"

namespace {

/// 17 July 2020, 10:00: the client announces the contest until then.
constexpr std::int64_t kFirstSeason = 1'594'951'200;
constexpr std::int64_t kLength = 7 * kSecondsADay, kLadderRace = 2 * kSecondsADay;

}  // namespace

Season presentSeason() {
    const std::int64_t now = serverTime();
    if (now < kFirstSeason) return {.start = kFirstSeason, .end = kFirstSeason + kLength};
    // Whole weeks gone by: ten days after the first start this is 1, so season 2 runs, and its
    // race begins on day 12.
    const std::int64_t before = (now - kFirstSeason) / kLength;
    Season season{.number = static_cast<int>(before) + 1, .start = kFirstSeason + before * kLength};
    season.end = season.start + kLength;
    season.isLadderRace = now >= season.end - kLadderRace;
    return season;
}
