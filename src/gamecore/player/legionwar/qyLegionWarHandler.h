#pragma once
#include "protocol/records/LegionWarRecords.h"
#include "protocol/records/ServerLogEntry.h"

/// The war between the legions: two forces fight for the points of a map. The server decides how it goes;
/// this is what it last told.
class qyLegionWarHandler {
public:
    static constexpr int redForceId = kRedForce, blueForceId = kBlueForce;

    // --- its calendar --------------------------------------------------------------------------------------
    /// Whether the server has told of a war.
    static bool isKnown();
    static LegionWarBaseInfo base();
    ELegionWarState getState() const;
    /// Until that state ends, never below 0.
    double getTimeLeftByState(ELegionWarState state) const;
    /// The player's legion has chosen a side.
    bool isLegionWarApplied() const;
    /// Screens whose countdown has run out ask for the calendar at every look; the server needn't hear of it
    /// more than once in three seconds.
    bool isSafeLegionWarBaseReqTime();

    // --- what waits for the player -------------------------------------------------------------------------
    bool hasNotifyLegionWar() const;
    bool hasAchieveGift() const;
    bool hasResGainNotify() const;
    /// The player may choose the legion's side, and nobody has yet.
    bool hasApplyGift() const;
    /// The fighting has begun unseen.
    bool hasFightFirstNotify() const;

    // --- what the server tells; anything but a record changes nothing --------------------------------------
    void updateLegionWarBaseInfo(const Value& info);
    void updateLegionWarDetail(const Value& detail);
    void updateLegionWarMapInfo(const Value& map);
    void updateLegionWarPointDetail(const Value& detail);
    void updateResultInfoData(const Value& result);
    void updateLegionRankData(const Value& answer);
    void updateSelfRankData(const Value& answer);
    void updateWarLogData(const Value& answer);

    /// Two entries once legions could apply, red first.
    std::vector<WarApplicants> forceApplyList;
    ::LegionWarMapInfo LegionWarMapInfo;
    ::LegionWarDetail LegionWarDetail;
    /// Nothing until the player was at a point.
    std::optional<::LegionWarPointDetail> LegionWarPointDetail;
    /// Of the point that was looked at last.
    WarPointTips PointTipsInfo;
    LegionWarResult ResultInfo;
    /// The player's, from the detail or the result, whichever came last.
    std::vector<WarAchievement> AchieveList;
    std::vector<WarLegionRank> LegionRank;
    std::vector<WarPlayerRank> DKPRank, AttackRank, KillsRank, DefendRank;
    /// For `showLegionLog`.
    Value BuffLog;
    std::vector<ServerLogEntry> SelfLog;

    /// Until the buff of the player's side ends; 0 while it doesn't work.
    double getBuffLeftTimeById(int buffId) const;

    /// The start answer of the fight that the battlefield is to begin; the other one is empty.
    Value warFightStartAckData, warFightBossStartAckData;
    /// The damage of the last fight against a boss.
    double HurtHp = 0;
    /// The player's point, once their side has taken it and until the map has shown that; 0 for none.
    int occupyResult = 0;

    /// The player has been to the war since the login.
    bool firstFight = false;

private:
    std::optional<double> lastBaseReqTime_;
    /// Tells when the player's side has taken it since it was last heard of, from the map or the battlefield.
    void noticeOccupation(const WarPoint& ownPoint);
    WarPoint ownPoint_;
};
