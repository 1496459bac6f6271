#pragma once
#include "gamebase/data/Value.h"

/// The hero trials, g_GameData["TrialInfo"], and the claw machine.
class qyHeroTrialHandler {
public:
    Value DollsInfo;

    /// Opens the trial window, as soon as today's fights are known.
    void openHeroTrial() const;
    /// The server has yet to tell how often some trial may be fought.
    bool ifFirstHeroTrial() const;

    // Anything but a record changes nothing.
    void updateAllTrialInfo(const Value& trialInfo);
    void updateDollsInfo(const Value& dollsInfo);
};
