/*
 * Keeps the battle pass record in g_GameData and works out from it whether an award is waiting.
 * Each question reads its track from the stored record again, so an update takes effect at once.
 * hasNotify asks hasTrackNotify for the tracks in the settings and stops at the first hit.
 */
#include "gamecore/player/battlepass/qyZhanlingHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "tables/battlepass/BattlePassSettings.h"
#include "tables/battlepass/qyZhanlingTable.h"

void qyZhanlingHandler::updateZhanLingData(const Value& record) {
    g_GameData.store("ActivityZhanLing", record);
}

BattlePassTrack qyZhanlingHandler::stateOf(std::string_view track) const {
    return readAs<BattlePassTrack>(g_GameData["ActivityZhanLing"][track]);
}

bool qyZhanlingHandler::hasTrackNotify(std::string_view name) const {
    const BattlePassTrack track = stateOf(name);
    // LowAward and Reach bound the search through the scores of the track's steps.
    return hasStepBetween(battlePassSteps(name), &qyZhanlingRecord::score, track.LowAward,
                          static_cast<double>(track.Reach));
}

bool qyZhanlingHandler::hasNotify() const {
    return std::ranges::any_of(kZhanLingBase.tracks,
                               [this](const auto& track) { return hasTrackNotify(track.key); });
}
