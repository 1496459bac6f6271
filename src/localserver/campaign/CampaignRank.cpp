/*
 * Registers the campaign ranking with two measures: for a role, the highest normal level id that
 * has a star, and for other players' data, a level worked out from their player level.
 */
#include "localserver/campaign/CampaignProgress.h"
#include "localserver/rank/Ranking.h"

namespace {

constexpr int kChapters = 36;
/// The others have won a chapter with every so many levels.
constexpr int kLevelsAChapter = 3;

/// The last level won.
double farthestLevel(const Role& role) {
    int farthest = 0;
    for (const ForceSection& chapter : role.game.ForceSection) {
        for (const ForceDetail& detail : chapter.ForceList) {
            if (detail.LevelType != ELevelType::Normal) continue;
            for (const ForceLevel& level : detail.LevelList)
                if (level.StarCount > 0) farthest = std::max(farthest, level.LevelId);
        }
    }
    return farthest;
}

double farthestLevelOf(const GameData& other) {
    // Whole division: level 50 gives chapter 16, level 2 would give 0 and is lifted to 1, and from
    // level 108 on it stays at 36.
    return g_ForceSetTable.getLastLevelId(std::clamp(other.BaseInfo.Level / kLevelsAChapter, 1, kChapters));
}

const Rankings conquerors{{ERankType::GameLevel, farthestLevel, farthestLevelOf}};

}  // namespace
