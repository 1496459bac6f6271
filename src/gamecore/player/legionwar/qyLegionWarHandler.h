#pragma once
#include "base/data/Value.h"
#include "tables/legionwar/LegionWarEnums.h"

/// The war between the legions.
class qyLegionWarHandler {
public:
    ELegionWarState getState() const;
    /// Whether the player's legion has chosen a side.
    bool hasApplied() const;
    /// Until that state ends, never below 0.
    double getTimeLeftByState(ELegionWarState state) const;
    /// The legion has yet to choose a side, or the fighting has begun unseen or has something to collect.
    bool hasNotifyLegionWar() const;
    bool hasAchieveGift() const;
    bool hasResGainNotify() const;

    // What is no record changes nothing.
    void updateLegionWarBaseInfo(const Value& info);
    void updateLegionWarDetail(const Value& detail);
    void updateResultInfoData(const Value& result);

    /// As the server last told them.
    Value forceApplyList, LegionWarMapInfo, LegionWarDetail, ResultInfo;
    /// The player's, from the detail or the result, whichever came last.
    Value AchieveList;

    /// The start answer of the fight that the battlefield is to begin; the other one is empty.
    Value warFightStartAckData, warFightBossStartAckData;
    /// The player has been to the war since the login.
    bool firstFight = false;
};
