#pragma once
#include "base/data/ToldId.h"
#include "protocol/records/ScoreStep.h"

/// A player's expedition: eight levels, fought one after the other.
struct BgzInfo {
    static constexpr const char* kToldAs = "BgzInfo";
    static constexpr int kLevels = 8;

    /// The level where the player stands; one more than there are when all are done.
    int CurLevel = 1;
    /// 1 while the chest of that level waits to be opened.
    int State = 0;
    int TotalScore = 0;
    /// The awards for the total score that were taken.
    std::vector<ScoreStep> ScoreAwardList;
    /// The highest level ever done.
    int BestLevel = 0;
    // Today's.
    int FightCount = 0;
    int ResetCount = 0;
    /// Whom the player meets on each level.
    std::vector<ToldId> PlayerIdList;

    bool isDone() const { return CurLevel > kLevels; }
    bool hasChest() const { return State == 1; }
    /// Whether the level where the player stands was done before, and can be swept.
    bool isKnown() const { return CurLevel <= BestLevel; }
};
BOOST_DESCRIBE_STRUCT(BgzInfo, (),
                      (CurLevel, State, TotalScore, ScoreAwardList, BestLevel, FightCount, ResetCount,
                       PlayerIdList))
