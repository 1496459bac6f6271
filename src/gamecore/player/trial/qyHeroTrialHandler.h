#pragma once
#include "protocol/records/DollsInfo.h"

/// The five hero trials, each in six difficulties; and the claw machine.
class qyHeroTrialHandler {
public:
    /// The server has yet to tell how often some open trial may be fought.
    bool ifFirstHeroTrial() const;

    struct Opening {
        bool open = true;
        /// Whose boss level opens the trial.
        int chapter = 0;
    };
    static Opening getOpenById(int trialId);
    /// The most stars won in a difficulty.
    int getTrialStars(int trialId, int difficultyId) const;
    /// The highest difficulty up to which all have stars, 0 for none.
    int getTrialCurrDiff(int trialId) const;
    /// Whether the trial is open and has a fight left today.
    bool hasChallengeNotify(int trialId) const;

    struct Fights {
        int left = 0;
        int limit = 0;
    };
    /// Of today.
    Fights getLeftTrialNumByType(int trialId) const;

    /// The claw machine as it was last told.
    ::DollsInfo DollsInfo;

    // Anything but a record changes nothing.
    void updateAllTrialInfo(const Value& trialInfo);
    void updateTrialInfo(const Value& trialInfo);
    void updateDollsInfo(const Value& dollsInfo);
};
