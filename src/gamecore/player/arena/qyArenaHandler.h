#pragma once
#include "protocol/records/ArenaInfo.h"
#include "protocol/records/BattleRecords.h"

/// The player's standing in the arena, as the server last told it.
class qyArenaHandler {
public:
    // Nothing until the arena was asked; the game login tells the same in SelfArenaInfo.
    std::optional<ArenaInfo::Base> ArenaBaseInfo;
    std::optional<ArenaInfo::Combat> ArenaCombatInfo;
    /// The opponents on offer.
    std::vector<ArenaInfo::Opponent> PlayerList;
    std::vector<ArenaRecord> RecordList;

    // What the last fight changed.
    int oldRank = 0;
    /// By how many places the best rank rose; 0 for no new one.
    int IsBestRank = 0;
    /// What the new best rank brought.
    Value AwardList;

    /// Whether fights are left today.
    bool hasArenaCanFight() const;
    /// How many.
    int GetArenaCanSweepCount() const;

    // What answers bring. What isn't there, or is no record, is logged and changes nothing.
    /// All three that follow.
    void updateArenaInfoData(const Value& info);
    void updateArenaBaseInfoData(const Value& info);
    void updateArenaCombatInfoData(const Value& info);
    void updatePlayerListData(const Value& players);
    void updateAwardListData(const Value& awards);
    void updateRecordListData(const Value& records);
};
