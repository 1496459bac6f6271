#include "localserver/role/NewRole.h"
#include "localserver/trial/Trials.h"
#include "tables/trial/qyHeroTrialBaseTable.h"

namespace {

/// Two difficulties are mastered and the third is won; the awards for all that are still to be claimed.
void haveWonTrials(Role& role) {
    for (const auto& trial : g_HeroTrialBaseTable.records()) {
        for (const auto& [difficulty, stars] : {std::pair(1, 3), std::pair(2, 3), std::pair(3, 1)})
            noteTrialStars(role, trial.trialId, difficulty, stars);
    }
}

const VeteranShare share{haveWonTrials};

}  // namespace
