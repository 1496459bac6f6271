/*
 * Stores what the server tells of chapters in g_GameData.ForceSection and answers what the player
 * has won and may enter. updateForceDetail swaps the stored record, has the three qyLevelMode
 * objects refreshed and then sends the event. Whether a chapter is open rests on
 * getMissingChapter, which isVisibleForce turns into a yes or no after its own check of the
 * player's level.
 */
#include "gamecore/player/campaign/qyWarPathHandler.h"

#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/player/campaign/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/task/TargetTasks.h"
#include "tables/campaign/qyForceTable.h"

namespace {

/// Its boss level opens the next difficulty.
constexpr int kGateChapter = 2;

}  // namespace

const qyLevelMode& qyWarPathHandler::levelMode(ELevelType levelType) const {
    // Types outside 1 to 3 fall to the nearest end, so 0 reads index 0 and 7 reads index 2, and
    // the lookup stays inside the array.
    return levelModes_[std::clamp(static_cast<int>(levelType), 1, 3) - 1];
}

void qyWarPathHandler::updateForceDetail(int forceId, const Value& detail) {
    if (!detail.isTable()) return;
    auto& chapters = g_GameData.ForceSection;
    auto chapter = std::ranges::find(chapters, forceId, &ForceSection::ForceId);
    if (chapter == chapters.end()) chapter = chapters.insert(chapter, {forceId, {}});
    const auto changed = readAs<ForceDetail>(detail);
    // The old record of this difficulty goes first, so that the chapter doesn't hold two of them.
    // The new one replaces it whole; nothing is merged.
    std::erase_if(chapter->ForceList,
                  [&](const ForceDetail& old) { return old.LevelType == changed.LevelType; });
    chapter->ForceList.push_back(changed);
    // Comes before the event, so that whoever handles it finds the modes refreshed.
    refresh();
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_ForceDetail);
}

void qyWarPathHandler::refresh() {
    for (qyLevelMode& mode : levelModes_) mode.refresh();
}

bool qyWarPathHandler::isVisibleForce(ELevelType levelType, int forceId) const {
    const auto* chapter = g_ForceTable.getRecord(forceId);
    // Chapter 1 and chapters without a table record skip the level check.
    if (forceId > 1 && chapter && g_Self->getLevel() < chapter->loginLevel) return false;
    return !getMissingChapter(levelType, forceId);
}

std::optional<qyWarPathHandler::Chapter> qyWarPathHandler::getMissingChapter(ELevelType levelType,
                                                                             int forceId) const {
    if (levelType != ELevelType::Normal) {
        const auto easier = static_cast<ELevelType>(static_cast<int>(levelType) - 1);
        // Both must be won one difficulty lower, and the later one is named first: Elite 5 asks
        // for Normal 5, then Normal 2; Elite 1 asks for Normal 2, then Normal 1.
        for (const int needed : {std::max(kGateChapter, forceId), std::min(kGateChapter, forceId)}) {
            if (!isBossLevelPass(easier, needed)) return Chapter{easier, needed};
        }
    }
    if (levelMode(levelType).visibleForces.contains(forceId)) return {};
    return Chapter{levelType, forceId - 1};
}

bool qyWarPathHandler::bForcePassed(int forceId, ELevelType levelType) const {
    const ForceDetail* detail = getForceDetail(levelType, forceId);
    return detail && detail->Passed;
}

bool qyWarPathHandler::blevelPassed(int forceId, int levelId, ELevelType levelType) const {
    return getLevelStar(levelType, forceId, levelId) > 0;
}

int qyWarPathHandler::getCurLevelId() const {
    int highest = 0;
    for (const ForceSection& chapter : g_GameData.ForceSection) {
        for (const ForceDetail& detail : chapter.ForceList) {
            if (detail.LevelType != ELevelType::Normal) continue;
            for (const ForceLevel& level : detail.LevelList) highest = std::max(highest, level.LevelId);
        }
    }
    return highest;
}

bool qyWarPathHandler::isFullStar(ELevelType levelType, int forceId) const {
    const auto stars = getForceStarCount(levelType, forceId);
    // Also true for 0 of 0.
    return stars.won >= stars.most;
}

bool qyWarPathHandler::hasAvailableAward() const {
    return std::ranges::any_of(levelModes_, [](const qyLevelMode& mode) {
        return std::ranges::any_of(mode.visibleForces,
                                   [&](int forceId) { return mode.hasAnyAward(forceId); });
    });
}
