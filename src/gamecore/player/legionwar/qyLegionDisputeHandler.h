#pragma once
#include "base/data/Value.h"

/// The dispute is closed to everybody (config/client.json).
inline bool g_CLOSECheck = false;

/// The dispute between legions: attacks against a legion that the server matches with the player's.
class qyLegionDisputeHandler {
public:
    /// The own legion's standing, and the legion of the current match.
    Value selfLegionInfo, enemyLegionInfo;
    /// The match from which the battle is to begin.
    Value legionDispute_FightStartData;
    /// The march to the emperor; `SelfServer` has the own server's rank and distance.
    Value forKingMapInfo;

    /// How long who has just joined a legion has still to wait; 0 or less for the others.
    static double secondsAsNewMember();

    // Each takes its record out of an answer. An answer without one changes nothing.
    void updateLegionDisputeBaseInfo(const Value& answer);
    void updateSelfLegionInfo(const Value& answer);
    void updateEnemyLegionInfo(const Value& answer);
    /// The first two at once.
    void updateLegionDisputeDetail(const Value& detail);
};
