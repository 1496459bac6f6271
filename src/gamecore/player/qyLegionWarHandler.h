#pragma once
#include "gamecore/table/SocialEnums.h"

/// The war between the legions.
class qyLegionWarHandler {
public:
    ELegionWarState getState() const;
    /// Whether the player's legion has chosen a side.
    bool hasApplied() const;
    /// Until that state ends, never below 0.
    double getTimeLeftByState(ELegionWarState state) const;
    /// The legion has yet to choose a side, or the fighting has begun unseen.
    bool hasNotifyLegionWar() const;

    /// The player has been to the war since the login.
    bool firstFight = false;
};
