/*
 * Answers what a campaign level costs, gives and shows in each difficulty. After loading, the
 * levels are indexed by chapter, and the star and last-level questions go through that index. The
 * others look the level up by id, pick the column of the difficulty and follow its ids into the
 * line-up and drop tables. An unknown level gives empty lists, zeros or scene 1 instead of an
 * error.
 */
#include "tables/campaign/qyForceSetTable.h"

#include "tables/combat/CombatSettings.h"

const qyForceSetMode& qyForceSetRecord::mode(ELevelType level) const {
    // Whatever is neither Normal nor Elite reads the nightmare column, so a caller that wants
    // nothing for other values must test first, as getLoginAndWinTili does.
    return modes[level == ELevelType::Normal ? 0 : level == ELevelType::Elite ? 1 : 2];
}

void qyForceSetTable::afterLoad() {
    // The index points into the records, so entries of an earlier load must go before new ones are
    // added.
    chapters_.clear();
    for (const auto& level : records()) chapters_[level.forceId].push_back(&level);
}

const qyForceSetTable::List& qyForceSetTable::getForceLevelRecordList(int forceId) const {
    static const List none;
    const auto chapter = chapters_.find(forceId);
    return chapter == chapters_.end() ? none : chapter->second;
}

int qyForceSetTable::getLastLevelId(int forceId) const {
    int last = 0;
    // Takes the highest id, not the last row, so the order of the rows doesn't matter.
    for (const auto* level : getForceLevelRecordList(forceId)) last = std::max(last, level->id);
    return last;
}

std::array<int, 3> qyForceSetTable::getNeedStarCount(ELevelType levelType, int forceId) const {
    // Every third level is a general one, and the division drops a remainder: 18 or 20 levels make
    // 6 generals, and the boxes open at 6, 12 and 18 stars.
    const int generals = static_cast<int>(getForceLevelRecordList(forceId).size()) / 3;
    switch (levelType) {
        case ELevelType::Normal:
        case ELevelType::Elite:
            return {generals, 2 * generals, 3 * generals};
        case ELevelType::Nightmare:
            return {1, 2, 3};
    }
    return {};
}

std::vector<qyForceEnemy> qyForceSetTable::getLevelHeroList(int levelId, ELevelType levelType) const {
    const auto* level = getRecord(levelId);
    if (!level || level->mode(levelType).heroList.empty()) return {};
    const auto* lineUp = g_ForceHeroTable.getRecord(level->mode(levelType).heroList.back());
    return lineUp ? lineUp->heroList() : std::vector<qyForceEnemy>();
}

qyForceSetTable::Gains qyForceSetTable::getLevelAwardItems(int levelId, ELevelType levelType) const {
    const auto* level = getRecord(levelId);
    if (!level) return {};
    const qyForceSetMode& mode = level->mode(levelType);
    // Without a drop list the drops stay empty, but gold and experience are still given.
    const auto* drops = g_ForceLevelAwardTable.getRecord(mode.awardItemList);
    return {drops ? drops->awardList() : std::vector<qyForceDrop>(), mode.awardGold, mode.heroExp};
}

std::pair<int, int> qyForceSetTable::getLoginAndWinTili(int levelId, ELevelType levelType) const {
    const auto* level = getRecord(levelId);
    if (!level || levelType < ELevelType::Normal || levelType > ELevelType::Nightmare) return {0, 0};
    return {level->mode(levelType).loginTili, level->mode(levelType).winTili};
}

int qyForceSetTable::getSceneId(int levelId) const {
    const auto* level = getRecord(levelId);
    return level && isValidSceneId(level->sceneId) ? level->sceneId : 1;
}
