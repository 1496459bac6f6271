#pragma once
#include <set>

#include "protocol/records/ForceSection.h"

/// The player's way through the campaign in one difficulty.
class qyLevelMode {
public:
    explicit qyLevelMode(ELevelType type) : levelType(type) { refresh(); }

    const ELevelType levelType;
    /// The chapter and the level that come next.
    int curForceId = 1;
    int curLevelId = 0;
    std::set<int> visibleForces;
    /// Finds them anew from the player's stars.
    void refresh();

    /// Null for a chapter or level that was never entered.
    const ForceDetail* getForceDetail(int forceId) const;
    const ForceLevel* getLevelInfo(int forceId, int levelId) const;
    int getLevelStar(int forceId, int levelId) const;
    bool isBossLevelPass(int forceId) const;

    struct Stars {
        int won = 0;
        int most = 0;

        bool operator==(const Stars&) const = default;
    };
    Stars getForceStarCount(int forceId) const;
    /// Whether the chapter's box for that star total was taken.
    bool isGetForceAward(int forceId, int starCount) const;
    /// Whether a box of the chapter, or of any open one, waits to be taken.
    bool hasAvailableForceAward(int forceId) const;
    bool hasAvailableAward() const;
    /// Whether a box of the chapter waits, or the award for having won it.
    bool hasAnyAward(int forceId) const;

private:
    void updateVisibleForces();
    void updateCurrEnemyId();
};
