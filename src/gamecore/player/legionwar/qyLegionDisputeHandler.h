#pragma once
#include "protocol/records/LegionDispute.h"

/// The dispute is closed to everybody (config/client.json).
inline bool g_CLOSECheck = false;

/// The dispute between legions: attacks against a legion that the server matches with the player's.
class qyLegionDisputeHandler {
public:
    // Nothing until the server has told of them.
    /// The own legion's standing.
    std::optional<DisputeLegion> selfLegionInfo;
    /// The legion of the current match.
    std::optional<DisputeOpponent> enemyLegionInfo;
    /// The match from which the battle is to begin.
    Value legionDispute_FightStartData;
    ForKingDetail forKingMapInfo;

    static LegionDisputeBaseInfo base();
    /// How long who has just joined a legion has still to wait; 0 or less for the others.
    static double secondsAsNewMember();

    // Each takes its record out of an answer. An answer without one changes nothing.
    void updateLegionDisputeBaseInfo(const Value& answer);
    void updateSelfLegionInfo(const Value& answer);
    void updateEnemyLegionInfo(const Value& answer);
    /// The first two at once.
    void updateLegionDisputeDetail(const Value& detail);
};
