/*
 * Finds out why a chapter is closed and puts it into words. A missing chapter is named before the
 * player's level, so only one reason is given at a time. An empty text means no lock, which lets
 * isChapterLockAndTip draw its verdict and its bubble from the same text.
 */
#include "gamelogic/campaign/chapterLock.h"

#include "base/text/AmountText.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/experience.h"
#include "tables/campaign/qyForceTable.h"

namespace {

constexpr int kNeedsPlayerLevel = 24003, kEliteMeanwhile = 24004;
constexpr int kNeedsChapter = 18101;

}  // namespace

const std::string& difficultyName(ELevelType levelType) {
    return getStringTable(levelType == ELevelType::Elite       ? 10638
                          : levelType == ELevelType::Nightmare ? 10639
                                                               : 10640);
}

std::string chapterLock(ELevelType levelType, int forceId) {
    const qyWarPathHandler& progress = *g_Self->kWarPathHandler;
    // An unknown chapter gives no text either, just like one that is already visible.
    if (!g_ForceTable.getRecord(forceId) || progress.isVisibleForce(levelType, forceId)) return {};
    if (const auto missing = progress.getMissingChapter(levelType, forceId))
        return formatText(kNeedsChapter, difficultyName(missing->levelType), missing->forceId);
    const int level = g_ForceTable.getOrEmpty(forceId).loginLevel;
    // Elite levels are suggested for the meantime only when a Normal chapter is waited for and
    // they are unlocked.
    const bool hasElite = levelType == ELevelType::Normal && !qyFunHelper::isLockNoTip(EFuncType::EliteLevel);
    return formatText(hasElite ? kEliteMeanwhile : kNeedsPlayerLevel, level,
                      amountText(experienceUntil(level)));
}

bool isChapterLockAndTip(ELevelType levelType, int forceId) {
    const std::string lock = chapterLock(levelType, forceId);
    if (!lock.empty()) g_Bubble.bubbleInfo(lock);
    return !lock.empty();
}
