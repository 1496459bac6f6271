#pragma once
#include "gamecore/player/campaign/qyLevelMode.h"

/// The player's progress in the campaign.
class qyWarPathHandler {
public:
    /// One difficulty's.
    const qyLevelMode& levelMode(ELevelType levelType) const;

    /// Takes over what the server tells of a chapter in one difficulty.
    void updateForceDetail(int forceId, const Value& detail);
    void refresh();

    /// Whether the chapter is open to the player.
    bool isVisibleForce(ELevelType levelType, int forceId) const;
    struct Chapter {
        ELevelType levelType{};
        int forceId = 0;
    };
    /// The chapter that the player must finish before this one opens, if any.
    std::optional<Chapter> getMissingChapter(ELevelType levelType, int forceId) const;
    bool bForcePassed(int forceId, ELevelType levelType = ELevelType::Normal) const;
    bool blevelPassed(int forceId, int levelId, ELevelType levelType = ELevelType::Normal) const;
    /// The highest normal level that was ever fought, 0 for none.
    int getCurLevelId() const;
    bool isFullStar(ELevelType levelType, int forceId) const;
    /// Whether a star box or a chapter's target task waits to be taken.
    bool hasAvailableAward() const;

    // The same questions as to a difficulty's own progress.
    const ForceDetail* getForceDetail(ELevelType levelType, int forceId) const {
        return levelMode(levelType).getForceDetail(forceId);
    }
    const ForceLevel* getLevelInfo(ELevelType levelType, int forceId, int levelId) const {
        return levelMode(levelType).getLevelInfo(forceId, levelId);
    }
    int getLevelStar(ELevelType levelType, int forceId, int levelId) const {
        return levelMode(levelType).getLevelStar(forceId, levelId);
    }
    qyLevelMode::Stars getForceStarCount(ELevelType levelType, int forceId) const {
        return levelMode(levelType).getForceStarCount(forceId);
    }
    bool isGetForceAward(ELevelType levelType, int forceId, int starCount) const {
        return levelMode(levelType).isGetForceAward(forceId, starCount);
    }
    bool isBossLevelPass(ELevelType levelType, int forceId) const {
        return levelMode(levelType).isBossLevelPass(forceId);
    }
    bool hasAvailableForceAward(ELevelType levelType, int forceId) const {
        return levelMode(levelType).hasAvailableForceAward(forceId);
    }

private:
    std::array<qyLevelMode, 3> levelModes_ = {qyLevelMode(ELevelType::Normal), qyLevelMode(ELevelType::Elite),
                                              qyLevelMode(ELevelType::Nightmare)};
};
