#pragma once
#include "base/data/Value.h"
#include "protocol/records/PlayerLineUp.h"
#include "tables/rank/RankEnums.h"

/// The rank lists, as the server last told them, each with the time when it came.
class qyRankHandler {
public:
    /// The server's time; -1 for a list that never came.
    std::map<ERankTab, double> lastRefreshTime = {
        {ERankTab::Arena, -1}, {ERankTab::FV, -1},     {ERankTab::HeroBestFV, -1}, {ERankTab::Bgz, -1},
        {ERankTab::Pata, -1},  {ERankTab::Legion, -1}, {ERankTab::Level, -1},      {ERankTab::GameLevel, -1}};

    Value ArenaRankList = Value::list();
    // Whole answers: a RankList, and the player's own place as SelfRankInfo.
    Value FVRankData = Value::record();
    Value BgzRankData = Value::record();
    Value PataRankData = Value::record();
    Value LevelRankData = Value::record();
    Value GameLevelRankData = Value::record();
    Value HeroSoulRankData = Value::record();
    Value LegionRankData = Value::record();
    Value HeroRankData = Value::record();
    /// The line-up of a ranked arena player; nothing until it was asked for.
    PlayerLineUp ArenaFormationInfo;

    /// The entry of a place in the arena, or nothing.
    const Value& getArenaRankData(int rank) const;

    // What answers bring. Anything but a list or record is logged and changes nothing.
    void updateArenaRankData(const Value& list);
    /// The player has just worshipped somebody in the arena's list.
    void countWorship(const ToldId& playerId);
    void updateArenaFormationData(const Value& info);
    void updateLegionRankData(const Value& data);
    void updateHeroRankData(const Value& data);
    /// The lists of souls and of the mine war also open their windows.
    void updateCommRankData(const Value& data, ERankType type);
};
