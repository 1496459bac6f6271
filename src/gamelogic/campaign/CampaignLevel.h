#pragma once
#include "base/data/Value.h"
#include "protocol/records/ForceSection.h"

struct qyForceSetRecord;
struct UnsentRequest;

/// A level in one difficulty: what the player may still do with it today, and the doing. What can't be done
/// tells the player why, or offers to buy what is missing.
struct CampaignLevel {
    ELevelType levelType = ELevelType::Normal;
    int forceId = 0;
    int levelId = 0;

    /// An empty one for an unknown level.
    const qyForceSetRecord& record() const;
    int stars() const;
    /// The hero who commands the enemy, 0 for none.
    int leader() const;
    /// The stamina that one fight costs.
    int getNeedTili() const;

    /// Normal levels can be fought without end; the others a few times a day, and again after a reset.
    bool isLimited() const { return levelType != ELevelType::Normal; }
    int mostFights() const;
    int fightsLeft() const { return std::max(mostFights() - progress().FightCount, 0); }
    bool isUsedUp() const { return isLimited() && fightsLeft() == 0; }
    /// Nothing where the player's VIP level is unknown.
    std::optional<int> resetsLeft() const;

    bool checkFight() const;
    /// The target, a thing that the player is after, comes back with the answer.
    bool sweep(int count, const Value& target) const;
    /// More fights, for diamonds.
    UnsentRequest reset() const;

private:
    ForceLevel progress() const;
    bool checkTili(int fights) const;
    bool checkFightsLeft() const;
};
