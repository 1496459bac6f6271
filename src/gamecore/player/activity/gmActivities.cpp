/*
 * Picks the activity of a kind that counts now by ranking each with placeOf, where the lowest
 * number wins; the ranking goes by the server's time.
 */
#include "gamecore/player/activity/gmActivities.h"

#include "gamecore/player/serverNow.h"

namespace {

/// Which goes first.
int placeOf(const Value& activity) {
    const GmBaseInfo times = gmBaseInfo(activity);
    const GmStage stage = gmStageOf(times);
    if (runs(stage)) return 0;
    if (!times.isShownAt(static_cast<std::int64_t>(serverNow()))) return 3;
    return stage == GmStage::Over ? 1 : 2;
}

}  // namespace

const Value& currentGmActivity(std::string_view kind) {
    static const Value nothing;
    const Value::List& all = gmActivities(kind).items();
    // Of equal places the first in the server's list wins: places 2, 1, 1 give the second entry.
    const auto current = std::ranges::min_element(all, {}, placeOf);
    return current == all.end() ? nothing : *current;
}

GmStage gmStageOf(const GmBaseInfo& times) { return times.stageAt(static_cast<std::int64_t>(serverNow())); }
GmStage gmStageOf(const Value& activity) { return gmStageOf(gmBaseInfo(activity)); }
