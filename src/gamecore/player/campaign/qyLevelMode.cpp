/*
 * Works out from the stars in g_GameData how far the player has come in one difficulty, and which
 * star boxes are waiting. Stars and boxes are read anew on each call, but visibleForces,
 * curForceId and curLevelId are stored and change only in refresh. It therefore has to run after
 * new stars arrive, or hasAvailableAward will miss a newly opened chapter.
 */
#include "gamecore/player/campaign/qyLevelMode.h"

#include "gamecore/GameData.h"
#include "gamecore/player/task/TargetTasks.h"
#include "protocol/city/isOpen.h"
#include "tables/campaign/levelId.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/campaign/qyForceTable.h"

namespace {

/// The level whose star shows that a chapter was entered.
int firstLevel(ELevelType levelType, int forceId) {
    // Nightmare looks at the chapter's last level, the only one that getForceStarCount counts
    // there. Normal looks at level 1 of the chapter, Elite at level 3.
    if (levelType == ELevelType::Nightmare) return g_ForceSetTable.getLastLevelId(forceId);
    return levelIdOf(forceId, levelType == ELevelType::Normal ? 1 : 3);
}

}  // namespace

const ForceDetail* qyLevelMode::getForceDetail(int forceId) const {
    for (const ForceSection& chapter : g_GameData.ForceSection) {
        // The search goes on when a matching chapter lacks this difficulty, so a later section
        // with the same ForceId can still supply it.
        if (chapter.ForceId != forceId) continue;
        const auto detail = std::ranges::find(chapter.ForceList, levelType, &ForceDetail::LevelType);
        if (detail != chapter.ForceList.end()) return &*detail;
    }
    return nullptr;
}

const ForceLevel* qyLevelMode::getLevelInfo(int forceId, int levelId) const {
    const ForceDetail* detail = getForceDetail(forceId);
    if (!detail) return nullptr;
    const auto level = std::ranges::find(detail->LevelList, levelId, &ForceLevel::LevelId);
    return level == detail->LevelList.end() ? nullptr : &*level;
}

int qyLevelMode::getLevelStar(int forceId, int levelId) const {
    const ForceLevel* level = getLevelInfo(forceId, levelId);
    return level ? level->StarCount : 0;
}

bool qyLevelMode::isBossLevelPass(int forceId) const { return isChapterWon(g_GameData, forceId, levelType); }

qyLevelMode::Stars qyLevelMode::getForceStarCount(int forceId) const {
    constexpr int kStars = 3;
    Stars stars;
    for (const auto* level : g_ForceSetTable.getForceLevelRecordList(forceId)) {
        const bool isLast = level->id == g_ForceSetTable.getLastLevelId(forceId);
        // Levels that are not general give no stars to the total. A chapter with four general
        // levels has at most 12 stars, but in Nightmare only its last level counts, for at most 3.
        if (!level->isGeneral() || (levelType == ELevelType::Nightmare && !isLast)) continue;
        stars.won += getLevelStar(forceId, level->id);
        stars.most += kStars;
    }
    return stars;
}

bool qyLevelMode::isGetForceAward(int forceId, int starCount) const {
    const ForceDetail* detail = getForceDetail(forceId);
    return detail && std::ranges::count(detail->StarAwardList, starCount);
}

bool qyLevelMode::hasAvailableForceAward(int forceId) const {
    const int stars = getForceStarCount(forceId).won;
    return std::ranges::any_of(g_ForceSetTable.getNeedStarCount(levelType, forceId), [&](int box) {
        // A box that needs 0 stars is no box; without the first test it would seem to wait in
        // every chapter. With boxes at 5, 10 and 15, 11 stars and the first one taken, the box at
        // 10 is waiting.
        return box > 0 && stars >= box && !isGetForceAward(forceId, box);
    });
}

bool qyLevelMode::hasAvailableAward() const {
    return std::ranges::any_of(visibleForces,
                               [this](int forceId) { return hasAvailableForceAward(forceId); });
}

bool qyLevelMode::hasAnyAward(int forceId) const {
    return hasAvailableForceAward(forceId) ||
           hasTargetTaskRed(static_cast<ETargetTaskType>(levelType), 0, forceId);
}

// The order matters: the search for the next level runs in the chapter that the first call has
// just set.
void qyLevelMode::refresh() {
    updateVisibleForces();
    updateCurrEnemyId();
}

void qyLevelMode::updateVisibleForces() {
    // Chapter 1 is visible even without stars, so the set is never empty when its last element is
    // read below.
    visibleForces = {1};
    for (const auto& chapter : g_ForceTable.records()) {
        if (getLevelStar(chapter.id, firstLevel(levelType, chapter.id)) > 0) visibleForces.insert(chapter.id);
    }
    curForceId = *visibleForces.rbegin();
    // Winning the highest entered chapter opens the next: with 1 to 3 entered and 3 won,
    // curForceId becomes 4 and joins the set. After the final chapter it stays where it is.
    if (curForceId < g_ForceTable.getMaxForceId() && isBossLevelPass(curForceId))
        visibleForces.insert(++curForceId);
}

void qyLevelMode::updateCurrEnemyId() {
    curLevelId = g_ForceSetTable.getLastLevelId(curForceId);
    if (levelType == ELevelType::Nightmare) return;
    for (const auto* level : g_ForceSetTable.getForceLevelRecordList(curForceId)) {
        // Finds the lowest level without stars, whatever the order of the list: with ids 1 to 5
        // and stars on 1 and 2, it settles on 3. If none is left, the chapter's last level stays.
        if (level->levelType >= levelType && level->id < curLevelId && !getLevelStar(curForceId, level->id))
            curLevelId = level->id;
    }
}
