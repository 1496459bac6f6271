#pragma once
#include "localserver/Note.h"
#include "protocol/records/TrialInfo.h"

extern const Note<TrialInfo> kTrials;

/// With today's limit, which rises with the player's VIP level.
TrialInfo::Trial& trialOf(Role& role, int trialId);
/// The most stars won in a difficulty.
int trialStars(const TrialInfo::Trial& trial, int difficulty);
/// Keeps the best result.
void noteTrialStars(Role& role, int trialId, int difficulty, int stars);
