/*
 * Records how far a player has come in the campaign and decides which levels are open and how
 * often they can be fought. Progress is nested by chapter, difficulty and level; findProgress
 * reads it, while levelProgress hands out an entry to change. Winning levels opens later ones, and
 * bosses open chapters and difficulties. Each new day the fight counts start over, except for
 * bought fights that are left.
 */
#include "localserver/campaign/CampaignProgress.h"

#include "localserver/NewDay.h"
#include "localserver/entryOf.h"
#include "protocol/campaign/Messages.h"
#include "protocol/city/isOpen.h"
#include "tables/campaign/levelId.h"
#include "tables/campaign/qyForceTable.h"

namespace {

/// Its boss opens the next difficulty everywhere.
constexpr int kGateChapter = 2;

// Null for a level without an entry, which callers take as not won and without stars.
const ForceLevel* findProgress(const Role& role, int levelId, ELevelType difficulty) {
    for (const ForceSection& chapter : role.game.ForceSection) {
        if (chapter.ForceId != chapterOf(levelId)) continue;
        for (const ForceDetail& detail : chapter.ForceList) {
            if (detail.LevelType != difficulty) continue;
            const auto found = std::ranges::find(detail.LevelList, levelId, &ForceLevel::LevelId);
            if (found != detail.LevelList.end()) return &*found;
        }
    }
    return nullptr;
}

bool isBossBeaten(const Role& role, int forceId, ELevelType difficulty) {
    return isChapterWon(role.game, forceId, difficulty);
}

bool isChapterOpen(const Role& role, int forceId, ELevelType difficulty) {
    // On Normal the chapters open in a row: chapter 1 at once, chapter 4 after the boss of 3.
    if (difficulty == ELevelType::Normal) return forceId == 1 || isBossBeaten(role, forceId - 1, difficulty);
    // Relies on the difficulties being numbered one after another. Elite in chapter 5 needs the
    // Normal bosses of chapters 2 and 5, but not the Elite boss of 4.
    const auto easier = static_cast<ELevelType>(static_cast<int>(difficulty) - 1);
    return isBossBeaten(role, kGateChapter, easier) && isBossBeaten(role, forceId, easier);
}

/// For each level of a chapter; below 0 for any number.
int fightsADay(int forceId, ELevelType difficulty) {
    const qyForceRecord& chapter = g_ForceTable.getOrEmpty(forceId);
    return difficulty == ELevelType::Normal  ? chapter.normalMaxFight
           : difficulty == ELevelType::Elite ? chapter.eliteMaxFight
                                             : chapter.nightmareMaxFight;
}

/// Less than none where some are left that the player has bought.
int countAtDawn(const ForceLevel& level, int fightsADay) {
    // A negative count carries bought fights over: with 3 fights a day and a count of -2,
    // fightsLeft gives 5. Levels without a limit simply go back to 0.
    return fightsADay < 0 ? 0
                          : -boughtFightsLeft(fightsADay - level.FightCount, fightsADay,
                                              level.RefreshCount * fightsADay);
}

void resetFightCounts(Role& role) {
    for (ForceSection& chapter : role.game.ForceSection) {
        for (ForceDetail& detail : chapter.ForceList) {
            const int fights = fightsADay(chapter.ForceId, detail.LevelType);
            for (ForceLevel& level : detail.LevelList) {
                // Must come before RefreshCount is cleared, because countAtDawn works out the
                // bought fights from it.
                level.FightCount = countAtDawn(level, fights);
                level.RefreshCount = 0;
            }
        }
    }
    role.outdated.insert(MSG_ID::WS_GameLevel_GetData_Req);
}

const OnNewDay freshFights{resetFightCounts};

}  // namespace

ForceDetail& chapterDetail(Role& role, int forceId, ELevelType difficulty) {
    ForceSection& chapter = entryOf(role.game.ForceSection, &ForceSection::ForceId, forceId);
    return entryOf(chapter.ForceList, &ForceDetail::LevelType, difficulty);
}

ForceLevel& levelProgress(Role& role, const LevelChoice& level) {
    ForceDetail& detail = chapterDetail(role, level.ForceId, level.LevelType);
    return entryOf(detail.LevelList, &ForceLevel::LevelId, level.LevelId);
}

void noteStars(Role& role, const LevelChoice& level, int stars) {
    ForceLevel& progress = levelProgress(role, level);
    // A poorer result later doesn't lower the stars.
    progress.StarCount = std::max(progress.StarCount, stars);
    const bool isLast = level.LevelId == g_ForceSetTable.getLastLevelId(level.ForceId);
    // The last level marks the chapter as passed whatever the number of stars, so call this for
    // won fights only.
    if (isLast) chapterDetail(role, level.ForceId, level.LevelType).Passed = true;
}

bool isLevelWon(const Role& role, int levelId, ELevelType difficulty) {
    const ForceLevel* progress = findProgress(role, levelId, difficulty);
    return progress && progress->StarCount > 0;
}

int chapterStars(const Role& role, int forceId, ELevelType difficulty) {
    int stars = 0;
    for (const qyForceSetRecord* level : g_ForceSetTable.getForceLevelRecordList(forceId)) {
        // On Nightmare only the last level of the chapter counts; on the other difficulties the
        // general levels do.
        const bool counts = difficulty == ELevelType::Nightmare
                                ? level->id == g_ForceSetTable.getLastLevelId(forceId)
                                : level->isGeneral();
        const ForceLevel* progress = counts ? findProgress(role, level->id, difficulty) : nullptr;
        if (progress) stars += progress->StarCount;
    }
    return stars;
}

bool isLevelOpen(const Role& role, const LevelChoice& level) {
    const qyForceRecord* chapter = g_ForceTable.getRecord(level.ForceId);
    const qyForceSetRecord* record = g_ForceSetTable.getRecord(level.LevelId);
    if (!chapter || !record || record->forceId != level.ForceId) return false;
    // A level's own levelType is the highest difficulty it can be played on, so one marked Elite
    // is open to Normal and Elite.
    if (level.LevelType < ELevelType::Normal || level.LevelType > record->levelType) return false;
    if (role.level() < chapter->loginLevel || !isChapterOpen(role, level.ForceId, level.LevelType))
        return false;
    return std::ranges::all_of(
        g_ForceSetTable.getForceLevelRecordList(level.ForceId), [&](const auto* earlier) {
            // All levels with a smaller id must be won on the same difficulty. Those that don't
            // exist on it are passed over: for Elite, an earlier level that is Normal only doesn't
            // block the way.
            return earlier->id >= level.LevelId || earlier->levelType < level.LevelType ||
                   isLevelWon(role, earlier->id, level.LevelType);
        });
}

int fightsLeft(Role& role, const LevelChoice& level) {
    const int most = fightsADay(level.ForceId, level.LevelType);
    // A negative limit means any number of fights, given as the largest int. Callers shouldn't add
    // to the result, as that would overflow.
    return most < 0 ? std::numeric_limits<int>::max() : most - levelProgress(role, level).FightCount;
}
