/*
 * Decides from a player's data whether a feature is open. isOpen takes the conditions from the
 * unlock table, asks gateOf for the difficulty and isChapterWon whether the chapter was won in it.
 * The temple goes by the player's heroes instead.
 */
#include "protocol/city/isOpen.h"

#include "tables/campaign/qyForceSetTable.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

/// The temple opens for a hero that is worth its offerings.
bool hasTempleHero(const GameData& player) {
    constexpr int kStar = 8;
    return std::ranges::any_of(player.HeroList, [](const HeroEntry& hero) {
        return hero.HeroBaseInfo.Star >= kStar &&
               g_HeroTable.getHeroRarity(hero.id()) >= static_cast<int>(ERarityType::S);
    });
}

}  // namespace

bool isOpen(const GameData& player, EFuncType feature) {
    const auto* record = g_FunctionUnlockTable.getRecord(feature);
    if (!record) return true;
    // The level and chapter in the temple's row don't count, but without a row it would be open to
    // everyone.
    if (feature == EFuncType::Temple) return hasTempleHero(player);
    // The required level itself is enough, and a requireForce of 0 or less asks for no chapter.
    return player.BaseInfo.Level >= record->requireLevel &&
           (record->requireForce <= 0 || isChapterWon(player, record->requireForce, gateOf(feature)));
}

ELevelType gateOf(EFuncType feature) {
    return feature == EFuncType::NightmareLevel ? ELevelType::Elite : ELevelType::Normal;
}

bool isChapterWon(const GameData& player, int forceId, ELevelType difficulty) {
    // One star in the chapter's last level wins it; the stars of the other levels aren't looked
    // at.
    const int boss = g_ForceSetTable.getLastLevelId(forceId);
    for (const ForceSection& chapter : player.ForceSection) {
        if (chapter.ForceId != forceId) continue;
        for (const ForceDetail& detail : chapter.ForceList) {
            if (detail.LevelType != difficulty) continue;
            return std::ranges::any_of(detail.LevelList, [boss](const ForceLevel& level) {
                return level.LevelId == boss && level.StarCount > 0;
            });
        }
    }
    return false;
}
