#pragma once
#include "base/data/Value.h"

/// The player's legion.
class qyLegionHandler {
public:
    /// Nothing outside a legion, and until the server has been asked.
    Value legionDetail;
    /// The boss that the player is about to fight.
    Value fightBossInfo;
    /// Something waits for the player there.
    bool hasNotify = false;
    /// The next line-up of another player that arrives is a member's.
    bool bLegionMemBaseFormationInfoReq = false;

    bool isInLegion() const;
    int getLegionLevel() const { return legionDetail["LegionBaseInfo"]["Level"].integer(); }

    /// A boss stands and the player has fights left; a beaten one's award waits.
    bool hasBossFight() const;
    bool hasBossAwardGet() const;

private:
    /// None while the legion is too young for them.
    const Value& bosses() const;
};
