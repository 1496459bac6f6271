#pragma once
#include "protocol/records/KingRoadInfo.h"

/// The king road: a season from the 1st of each month at 5 to the 25th at 22 o'clock.
class qyKingRoadHandler {
public:
    bool isKingRoadOpen() const;
    struct Season {
        /// After a season's end this is the next one's.
        double start = 0;
        double end = 0;
    };
    Season getKingRoadStartTmAndEndTm() const;
    /// Seconds; weeks begin on Mondays at 5, and the last one ends with the season.
    double getKingRoadWeekLeftTime() const;
    /// Of the player, to be let in.
    int getLevelLimit() const;

    // --- what the server told ------------------------------------------------------------------------------
    std::optional<KingRoadInfo::Awards> KingRoadAwardInfo;
    std::optional<KingRoadInfo::Week> KingRoadWeekTaskInfo;
    std::optional<KingRoadInfo::Exchanges> KingRoadExchangeInfo;
    std::vector<KingRoadInfo::Ranked> KingRoadRankList;
    /// 0 until the server has told.
    int level() const { return KingRoadAwardInfo ? KingRoadAwardInfo->KingLevel : 0; }
    /// When the ranks came.
    double lastRefreshTime = 0;

    // Anything but a record is logged and changes nothing.
    /// All three that follow.
    void updateKingRoadInfoData(const Value& info);
    void updateKingRoadAwardInfo(const Value& info);
    void updateKingRoadWeekTaskInfo(const Value& info);
    void updateKingRoadExchangeInfo(const Value& info);
    void updateKingRoadRankData(const Value& answer);

    // --- what waits for the player -------------------------------------------------------------------------
    /// One of the three, or the season hasn't been looked at.
    bool hasKingRoadGift() const;
    bool hasKingRoadLevelGift() const;
    bool hasKingRoadTaskGift() const;
    bool hasKingRoadExchangeGift() const;
    bool hasKingRoadExchangeGiftByIndex(int grid) const;
    /// Whether an exchange is marked when it can be paid; the player's choice for this month.
    bool isReminded(int grid) const;
    void setReminded(int grid, bool reminded) const;

    /// The player has looked at it since the login.
    bool firstKingRoad = false;
};
