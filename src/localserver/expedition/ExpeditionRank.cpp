/*
 * Gives the expedition's ranking a total score and a best level for each traveller. Players read
 * them from their own record; for the cast both are worked out from the player level.
 */
#include "localserver/expedition/Expedition.h"
#include "localserver/rank/Ranking.h"

namespace {

/// The others score so much with every level of theirs.
constexpr int kScoreALevel = 130;
constexpr int kLevelsToOneFarther = 12;

const Rankings travellers{{
    ERankType::Bgz,
    [](const Role& role) { return static_cast<double>(kExpedition.of(role).TotalScore); },
    [](const GameData& other) { return static_cast<double>(other.BaseInfo.Level * kScoreALevel); },
    [](const Role& role) { return static_cast<double>(kExpedition.of(role).BestLevel); },
    [](const GameData& other) {
        // Level 30 gives 30 / 12 + 1 = 3, as whole division drops the rest.
        return static_cast<double>(
            std::min(other.BaseInfo.Level / kLevelsToOneFarther + 1, BgzInfo::kLevels));
    },
}};

}  // namespace
